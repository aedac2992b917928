import { Component, computed, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { TooltipDirective, type TooltipOptions } from '@wv/design-system/tooltip';

/** The disclaimer for the market news, shown on request. */
@Component({
  selector: 'wv-disclaimer',
  imports: [ButtonComponent, IconComponent, TooltipDirective, TranslocoPipe],
  template: `
    <button
      wvIonButton
      wvIonTooltip
      type="button"
      buttonHierarchy="fullWidthIcon"
      size="24"
      [content]="text"
      [options]="options()"
    >
      {{ 'market_intelligence_news_disclaimer' | transloco }}
      <wv-ion-icon slot="end" name="circle-question-mark" [size]="16" />
    </button>
    <ng-template #text>
      <strong>{{ 'market_intelligence_news_disclaimer' | transloco }}</strong>
      <p>{{ 'market_intelligence_news_theWVEntitiesProvide' | transloco }}</p>
    </ng-template>
  `,
  styles: `
    button {
      color: var(--text-brand);
      font: 600 var(--type-xs);
    }
    strong {
      font-weight: var(--weight-semibold);
    }
  `,
})
export class DisclaimerComponent {
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  protected readonly options = computed<TooltipOptions>(() => ({
    position: this.isDesktopWeb() ? 'bottom' : 'top',
    withArrow: true,
  }));
}
