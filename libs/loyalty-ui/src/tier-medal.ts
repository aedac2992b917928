import { Component, computed, input } from '@angular/core';
import { isTier } from '@members-area/data-access-loyalty-program';
import { IconComponent } from '@wv/design-system/icon';

/** The metal of a tier, for a background. One that this application does not know yet is bronze. */
export const plateOf = (tier: string): string => `var(--plate-${isTier(tier) ? tier.toLowerCase() : 'bronze'})`;

/** The mark of a tier, shown beside its name. `--medal-background` takes the metal away. */
@Component({
  selector: 'lp-tier-medal',
  imports: [IconComponent],
  template: '<wv-ion-icon name="vip-diamond" [size]="size() * 0.56" />',
  styles: `
    :host {
      display: inline-grid;
      flex: none;
      place-items: center;
      border-radius: 50%;
      background: var(--medal-background, var(--plate));
      color: var(--tier-ink);
    }
  `,
  host: { '[style.--plate]': 'plate()', '[style.inline-size.px]': 'size()', '[style.block-size.px]': 'size()' },
})
export class TierMedalComponent {
  readonly tier = input.required<string>();
  /** In px. */
  readonly size = input(32);
  protected readonly plate = computed(() => plateOf(this.tier()));
}
