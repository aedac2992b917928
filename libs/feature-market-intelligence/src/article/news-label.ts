import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';

/** Marks an item as the news agency's: the broker has not written it. */
@Component({
  selector: 'wv-news-label',
  imports: [BadgeComponent, TranslocoPipe],
  template: `<wv-ion-badge shape="rectangle" [size]="20">{{ 'market_intelligence_news_agency' | transloco }}</wv-ion-badge>`,
  styles: `
    :host {
      display: inline-flex;
    }
  `,
})
export class NewsLabelComponent {}
