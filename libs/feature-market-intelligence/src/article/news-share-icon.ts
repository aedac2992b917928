import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';

/** Offers the link of an article to others. */
@Component({
  selector: 'wv-news-share-icon',
  imports: [ButtonComponent, IconComponent, TranslocoPipe],
  template: `
    <button
      wvIonButton
      type="button"
      buttonHierarchy="transparentBg"
      size="32"
      [attr.title]="'market_intelligence_news_share' | transloco"
    >
      <wv-ion-icon slot="icon-only" name="share-2" [size]="20" />
      {{ 'market_intelligence_news_share' | transloco }}
    </button>
  `,
})
export class NewsShareIconComponent {}
