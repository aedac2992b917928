import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { badgeOf } from './transaction-texts';

/** Whether coins were earned, redeemed or lost. */
@Component({
  selector: 'lp-transaction-type-badge',
  imports: [BadgeComponent, TranslocoPipe],
  template: ` <wv-ion-badge shape="rectangle" [size]="20" [tone]="badge().tone">{{ badge().text | transloco }}</wv-ion-badge> `,
  styles: `
    wv-ion-badge {
      --wv-ion-badge-color: #fff;
      --wv-ion-badge-background-color: var(--component-button-primary-bg);
    }
  `,
})
export class TransactionBadgeComponent {
  readonly type = input.required<string>();
  protected readonly badge = computed(() => badgeOf(this.type()));
}
