import { Component, DestroyRef, afterRenderEffect, computed, inject, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { outsideAddress } from '@wv/core/util';
import { IconComponent } from '@wv/design-system/icon';
import { type YtPlayer, YtPlayerService } from './yt-player.service';

/** A video of the video platform. One that cannot play here opens on its own page. */
@Component({
  selector: 'wv-video',
  imports: [IconComponent, TranslocoPipe],
  template: `
    @if (playableId(); as id) {
      <div [id]="id"></div>
    } @else if (page(); as address) {
      <a target="_blank" rel="noopener noreferrer" [href]="address" (click)="started.emit()">
        <wv-ion-icon name="play" [size]="20" />{{ 'video_watch' | transloco }}
      </a>
    }
  `,
  styles: `
    :host {
      display: grid;
      inline-size: 100%;
      aspect-ratio: 16 / 9;
      border-radius: var(--radius-2xl);
      overflow: hidden;
      background: var(--background-100);
    }
    :host:empty {
      display: none;
    }
    a {
      display: flex;
      align-items: center;
      justify-content: center;
      gap: var(--spacing-md);
      font: 600 var(--type-sm);
    }
    a:focus-visible {
      outline-offset: -2px;
    }
  `,
})
export class VideoComponent {
  readonly address = input<string | null>();
  /** Every time that it begins to play. What is watched on the platform's page never tells its end. */
  readonly started = output();
  readonly ended = output();

  private readonly players = inject(YtPlayerService);
  private player?: YtPlayer;
  private readonly videoId = computed(() => this.players.extractYoutubeIdFromUrl(this.address() ?? ''));
  protected readonly page = computed(() => outsideAddress(this.address() ?? undefined));
  protected readonly playableId = computed(() => this.players.isYtPlayerLoaded() && this.videoId());

  constructor() {
    afterRenderEffect(() => {
      if (this.videoId()) this.players.loadYtPlayerScript();
      const id = this.playableId();
      const on = { started: () => this.started.emit(), ended: () => this.ended.emit() };
      if (id) this.player ??= this.players.initPlayer(id, undefined, undefined, on);
    });
    inject(DestroyRef).onDestroy(() => this.player?.destroy());
  }
}
