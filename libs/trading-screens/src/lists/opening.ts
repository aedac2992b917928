import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { MomentPipe } from '@wv/domains/shared/ui';

/** Says behind "Market closed" when it opens, if that is known. */
@Component({
  selector: 'app-opening',
  imports: [MomentPipe, TranslocoPipe],
  template: `
    @if (at(); as opening) {
      · {{ 'ticket_opens' | transloco: { time: opening | moment } }}
    }
  `,
})
export class OpeningComponent {
  readonly at = input.required<Date | undefined>();
}
