import { CdkScrollable } from '@angular/cdk/scrolling';
import { Component, signal } from '@angular/core';
import { isPhoneShell } from '@wv/core/util';

/** A page as one card: its header and footer stay while the middle scrolls. */
@Component({
  selector: 'wv-page-card-layout',
  imports: [CdkScrollable],
  template: `
    <div class="card">
      <ng-content select="[pageCardHeader]" />
      <div class="body" cdkScrollable><ng-content /></div>
      <ng-content select="[pageCardFooter]" />
    </div>
  `,
  styleUrl: './page-card-layout.css',
  host: {
    '[class.keyboard-open]': 'isKeyboardOpen()',
    '(window:keyboardWillShow)': 'isKeyboardOpen.set(isPhoneShell)',
    '(window:keyboardWillHide)': 'isKeyboardOpen.set(false)',
  },
})
export class PageCardLayoutComponent {
  protected readonly isPhoneShell = isPhoneShell();
  protected readonly isKeyboardOpen = signal(false);
}
