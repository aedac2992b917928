import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';

/** Those who have won the most. */
@Component({
  selector: 'st-hall-of-fame',
  imports: [TranslocoPipe],
  template: `<h1>{{ 'hall_of_fame_title' | transloco }}</h1>`,
})
export class HallOfFamePage {}
