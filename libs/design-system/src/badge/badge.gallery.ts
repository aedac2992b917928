import { Component } from '@angular/core';
import { BadgeComponent, type BadgeTone } from './badge';

@Component({
  selector: 'wv-badge-gallery',
  imports: [BadgeComponent],
  template: `
    <div class="row">
      @for (size of sizes; track size) {
        <wv-ion-badge shape="rectangle" tone="real" [size]="size">Real</wv-ion-badge>
        <wv-ion-badge shape="rectangle" tone="demo" [size]="size">Demo</wv-ion-badge>
      }
    </div>
    <div class="row">
      @for (tone of tones; track tone) {
        <wv-ion-badge shape="rectangle" [size]="20" [tone]="tone">{{ tone }}</wv-ion-badge>
      }
    </div>
    <div class="row">
      @for (size of sizes; track size) {
        <wv-ion-badge tone="quiet" [size]="size">Daily</wv-ion-badge>
      }
      <wv-ion-badge [size]="20" style="--wv-ion-badge-color: var(--tier-gold)">Gold</wv-ion-badge>
    </div>
  `,
})
export default class BadgeGallery {
  protected readonly sizes = [16, 20, 24, 28] as const;
  protected readonly tones: BadgeTone[] = ['good', 'warning', 'bad', 'brand', 'quiet', 'buy', 'sell'];
}
