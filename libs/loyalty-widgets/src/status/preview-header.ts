import { Component, ElementRef, afterNextRender, computed, inject, viewChild } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { LoyaltyPreviewModeService, LoyaltyStore, textOfTier } from '@members-area/data-access-loyalty-program';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** The plate of the tier that the client is looking at, not yet in its metal, and the way back to their own. */
@Component({
  selector: 'lp-preview-header',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    <p>
      <wv-ion-icon name="eye" [size]="20" />{{ 'loyalty_looking_at' | transloco: { tier: name() | transloco } }}
      <button #back wvIonButton type="button" size="32" buttonHierarchy="border" (click)="mode.setPreview()">
        {{ 'loyalty_back_to' | transloco: { tier: own() | transloco } }}
      </button>
    </p>
    <section>
      <wv-ion-icon class="engraved" name="vip-diamond" [size]="180" />
      <h2>
        {{ 'loyalty_level_up' | transloco }}<strong>{{ name() | transloco }}</strong>
      </h2>
    </section>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-lg);
    }
    p {
      display: flex;
      align-items: center;
      gap: var(--spacing-md);
      font: 500 var(--type-sm);
    }
    button {
      margin-inline-start: auto;
    }
    section {
      position: relative;
      overflow: hidden;
      padding: var(--spacing-xl) var(--spacing-2xl) var(--spacing-2xl);
      border: 2px solid var(--tier-tone);
      border-radius: var(--radius-3xl);
    }
    h2 {
      font: 500 var(--type-xs);
    }
    strong {
      display: block;
      color: var(--tier-tone);
      font: 600 var(--type-4xl);
      letter-spacing: -0.03em;
    }
    .engraved {
      position: absolute;
      inset-block-start: calc(-1 * var(--spacing-5xl));
      inset-inline-end: calc(-1 * var(--spacing-3xl));
      color: var(--tier-tone);
      opacity: 0.1;
    }
  `,
  host: { '[style.--tier-tone]': 'tone()' },
})
export class PreviewHeaderComponent {
  private readonly back = viewChild.required('back', { read: ElementRef });
  protected readonly mode = inject(LoyaltyPreviewModeService);
  private readonly information = inject(LoyaltyStore);
  protected readonly tone = computed(() => `var(--tier-${this.mode.preview()?.toLowerCase()})`);
  protected readonly name = computed(() => textOfTier(this.mode.preview() ?? ''));
  protected readonly own = computed(() => textOfTier(this.information.currentTierName()));

  constructor() {
    // What the client pressed is gone, maybe further down the page.
    afterNextRender(() => this.back().nativeElement.focus());
  }
}
