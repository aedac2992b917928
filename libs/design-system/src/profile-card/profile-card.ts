import { Component, ViewEncapsulation } from '@angular/core';

/** A link or button as a card: its icon at the top, its content at the bottom. */
@Component({
  selector: 'a[appProfileCard], button[appProfileCard]',
  template: '<ng-content select="[slot=icon]" /><ng-content />',
  styleUrl: './profile-card.css',
  encapsulation: ViewEncapsulation.None,
})
export class ProfileCardComponent {}
