import { Component, input } from '@angular/core';
import { TestIdDirective } from '@wv/domains/shared/ui';
import type { StatusTypes } from './referral-records';

/** The coloured dot beside a referral's state. */
@Component({
  selector: 'raf-status-indicator',
  imports: [TestIdDirective],
  template: `<i [wvTestId]="'raf-status-indicator-' + type()"></i>`,
  styles: `
    :host {
      flex: none;
      inline-size: 8px;
      block-size: 8px;
      border-radius: 50%;
      background: rgb(var(--gray-400));
    }
    :host(.successful) {
      background: rgb(var(--green-500));
    }
    :host(.pending) {
      background: rgb(var(--violet-500));
    }
    :host(.expired) {
      background: rgb(var(--red-500));
    }
  `,
  host: { '[class]': 'type()' },
})
export class StatusIndicatorComponent {
  readonly type = input.required<StatusTypes | undefined>();
}
