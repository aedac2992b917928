import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { LoyaltyPreviewModeService, LoyaltyStore, textOfTier } from '@members-area/data-access-loyalty-program';
import { PreviewHeaderComponent } from '../status/preview-header';

/** Greets members of the two highest tiers, or shows which tier the client is looking at. Our own pages greet on the tier's plate. */
@Component({
  selector: 'lp-vip-header',
  imports: [PreviewHeaderComponent, TranslocoPipe],
  template: `
    @if (preview()) {
      <lp-preview-header />
    } @else if (information.isVip()) {
      <h2>
        {{ 'velto_home_welcome_to' | transloco }} <strong>{{ tier() | transloco }}</strong>
      </h2>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    h2 {
      font: 500 var(--type-md);
    }
    strong {
      display: block;
      font: 600 var(--type-4xl);
    }
  `,
})
export class VipHeaderComponent {
  protected readonly preview = inject(LoyaltyPreviewModeService).preview;
  protected readonly information = inject(LoyaltyStore);
  protected readonly tier = computed(() => textOfTier(this.information.currentTierName()));
}
