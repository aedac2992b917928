import { DOCUMENT, Service, inject, signal } from '@angular/core';
import { settings } from '@wv/core/config';

interface PlayerOptions {
  height: string;
  width: string;
  videoId: string;
  playerVars: Record<string, number>;
  events: { onStateChange: (change: { data: number }) => void };
}

/** The platform's numbers for what a player does. */
const PlayerState = { Ended: 0, Playing: 1 };

interface PlayerListener {
  started?: () => void;
  ended?: () => void;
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
  private isAwaited = false;

  readonly isYtPlayerLoaded = this.isLoaded.asReadonly();

  /** Feature applications may have brought the script already, and wait for it too. */
  loadYtPlayerScript(address: string = settings.videoPlayerScript): void {
    if (!address || !this.page || this.isAwaited) return;
    this.isAwaited = true;
    if (this.page.YT?.Player) return this.isLoaded.set(true);
    const tellOthers = this.page.onYouTubeIframeAPIReady;
    this.page.onYouTubeIframeAPIReady = () => {
      tellOthers?.();
      this.isLoaded.set(true);
    };
    if ([...this.document.scripts].some(({ src }) => src === address)) return;
    const script = this.document.createElement('script');
    script.src = address;
    this.document.body.append(script);
  }

  /** Takes the place of the element whose id is that of the video. */
  initPlayer(videoId: string, width = '100%', height = '100%', on: PlayerListener = {}): YtPlayer | undefined {
    const Player = this.page?.YT?.Player;
    const onStateChange = ({ data }: { data: number }) => {
      if (data === PlayerState.Playing) on.started?.();
      if (data === PlayerState.Ended) on.ended?.();
    };
    const playerVars = { autoplay: 0, rel: 0, enablejsapi: 1 };
    return Player && new Player(videoId, { height, width, videoId, playerVars, events: { onStateChange } });
  }

  /** Empty for an address that names no video. */
  extractYoutubeIdFromUrl(url: string): string {
    const [, id = ''] = /^.*(?:youtu.be\/|v\/|\/u\/\w\/|embed\/|watch\?)\??v?=?([^#&?]*)/.exec(url) ?? [];
    return id.length === 11 ? id : '';
  }
}
