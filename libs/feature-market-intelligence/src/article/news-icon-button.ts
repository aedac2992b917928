import { Component, ElementRef, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

const LOOKS: Record<string, { icon: string; text: string }> = {
  'wv-news-ai-summary-icon': { icon: 'list', text: 'market_intelligence_news_aiSummary' },
  'wv-news-share-icon': { icon: 'share-2', text: 'market_intelligence_news_share' },
};

/** What clients can do with a news item besides reading it, by the name of its element. */
@Component({
  selector: 'wv-news-ai-summary-icon, wv-news-share-icon',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    <button wvIonButton type="button" buttonHierarchy="transparentBg" size="32" [title]="look.text | transloco">
      <wv-ion-icon slot="icon-only" [name]="look.icon" [size]="20" />
      {{ look.text | transloco }}
    </button>
  `,
})
export class NewsIconButtonComponent {
  protected readonly look = LOOKS[inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.localName];
}
