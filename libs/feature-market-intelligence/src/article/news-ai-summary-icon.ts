import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** Asks for the summary of a news item. */
@Component({
  selector: 'wv-news-ai-summary-icon',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    <button
      wvIonButton
      type="button"
      buttonHierarchy="transparentBg"
      size="32"
      [attr.title]="'market_intelligence_news_aiSummary' | transloco"
    >
      <wv-ion-icon slot="icon-only" name="sparkles" [size]="20" />
      {{ 'market_intelligence_news_aiSummary' | transloco }}
    </button>
  `,
})
export class NewsAISummaryIconComponent {}
