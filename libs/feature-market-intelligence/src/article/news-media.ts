import { Component, DestroyRef, afterRenderEffect, computed, inject, input, linkedSignal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { type YtPlayer, YtPlayerService } from '@members-area/util-market-intelligence';
import { outsideAddress } from '@wv/core/util';
import { IconComponent } from '@wv/design-system/icon';

/** The video of an article, else its picture. A video that cannot play here opens on its own page. */
@Component({
  selector: 'wv-news-media',
  imports: [IconComponent, TranslocoPipe],
  template: `
    @if (video()) {
      @if (playableId(); as id) {
        <div class="frame"><div [id]="id"></div></div>
      } @else if (videoPage(); as address) {
        <a class="frame" target="_blank" rel="noopener noreferrer" [href]="address">
          <wv-ion-icon name="play" [size]="20" />{{ 'market_intelligence_news_watchVideo' | transloco }}
        </a>
      }
    } @else if (image() && !hasFailed()) {
      <img class="frame" alt="" [src]="image()" (error)="hasFailed.set(true)" />
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .frame {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--spacing-md);
      inline-size: 100%;
      max-block-size: 20rem;
      aspect-ratio: 16 / 9;
      border-radius: var(--radius-2xl);
      overflow: hidden;
      background: var(--background-100);
      font: 600 var(--type-sm);
      object-fit: cover;
    }
  `,
})
export class NewsMediaComponent {
  readonly video = input<string>();
  readonly image = input<string>();
  private readonly players = inject(YtPlayerService);
  private player?: YtPlayer;

  protected readonly hasFailed = linkedSignal({ source: this.image, computation: () => false });
  protected readonly videoPage = computed(() => outsideAddress(this.video()));
  private readonly videoId = computed(() => this.players.extractYoutubeIdFromUrl(this.video() ?? ''));
  protected readonly playableId = computed(() => this.players.isYtPlayerLoaded() && this.videoId());

  constructor() {
    afterRenderEffect(() => {
      if (this.videoId()) this.players.loadYtPlayerScript();
      const id = this.playableId();
      if (id) this.player ??= this.players.initPlayer(id);
    });
    inject(DestroyRef).onDestroy(() => this.player?.destroy());
  }
}
