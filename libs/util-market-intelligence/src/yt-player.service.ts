import { DOCUMENT, Service, inject, signal } from '@angular/core';
import { settings } from '@wv/core/config';

interface PlayerOptions {
  height: string;
  width: string;
  videoId: string;
  playerVars: Record<string, number>;
}

export interface YtPlayer {
  destroy(): void;
}

/** What the platform's script adds to the page. */
interface PlayerPage {
  YT?: { Player?: new (elementId: string, options: PlayerOptions) => YtPlayer };
  onYouTubeIframeAPIReady?: () => void;
}

/** Brings the video platform's player into the page. */
@Service()
export class YtPlayerService {
  private readonly document = inject(DOCUMENT);
  private readonly page = this.document.defaultView as (Window & PlayerPage) | null;
  private readonly isLoaded = signal(false);

  readonly isYtPlayerLoaded = this.isLoaded.asReadonly();

  loadYtPlayerScript(address: string = settings.videoPlayerScript): void {
    if (!address || !this.page || [...this.document.scripts].some(({ src }) => src === address)) return;
    this.page.onYouTubeIframeAPIReady = () => this.isLoaded.set(true);
    const script = this.document.createElement('script');
    script.src = address;
    this.document.body.append(script);
  }

  /** Takes the place of the element whose id is that of the video. */
  initPlayer(videoId: string, width = '100%', height = '100%'): YtPlayer | undefined {
    const Player = this.page?.YT?.Player;
    return Player && new Player(videoId, { height, width, videoId, playerVars: { autoplay: 0, rel: 0, enablejsapi: 1 } });
  }

  /** Empty for an address that names no video. */
  extractYoutubeIdFromUrl(url: string): string {
    const [, id = ''] = /^.*(?:youtu.be\/|v\/|\/u\/\w\/|embed\/|watch\?)\??v?=?([^#&?]*)/.exec(url) ?? [];
    return id.length === 11 ? id : '';
  }
}
