import { Service, effect, inject, untracked } from '@angular/core';
import { environment, settings } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { loadScript } from '@wv/core/util';
import { followConsentingClient } from '../consenting-client';
import { injectTellOutside } from '../tell-outside';
import { AnalyticsUserPropertiesService } from '../user-properties.service';
import { PopupQueue, MarketingPopupSource } from './popup-queue';

/** What the tour service's script puts on the page. */
interface TourKit {
  identify(client: string, properties: Record<string, unknown>): void;
  track(event: string): void;
  reset(): void;
  show(flow: string): void;
  on(event: string, listener: (payload?: { flowId?: string }) => void): void;
}

/** In ms: a tour that has not begun by then gives up its turn. */
const LONGEST_START = 10_000;

/** Product tours, for clients who allow analytical cookies. They never stand beside a marketing popup. */
@Service()
export class AppCuesService {
  private readonly queue = inject(PopupQueue);
  private readonly user = inject(AnalyticsUserPropertiesService);
  private readonly logger = inject(Logger);
  private readonly tell = injectTellOutside('tours');
  private kit?: TourKit;
  private isLoading = false;
  /** Somebody is signed in, and allows it. */
  private hasClient = false;
  /** What happened last, maybe before the service had come. */
  private latest?: string;
  /** The tour on screen. */
  private current?: string;

  constructor() {
    followConsentingClient('analytical', (client) => {
      this.hasClient = !!client;
      if (client) void this.init();
      else this.logout();
    });
    effect(() => {
      this.queue.queue();
      untracked(() => this.takeTurns());
    });
  }

  /** Loads the service once a client is here who allows it, and not before. */
  async init(): Promise<void> {
    if (!this.hasClient || !environment.enableAppCues || !settings.tourScript) return;
    if (this.kit) this.begin();
    if (this.kit || this.isLoading) return;
    this.isLoading = true;
    try {
      Object.assign(globalThis, { AppcuesSettings: { enableURLDetection: true } });
      await loadScript(settings.tourScript);
      this.follow((globalThis as { Appcues?: TourKit }).Appcues);
    } catch (error) {
      this.logger.warn('[Analytics] loading the tours', error);
    } finally {
      this.isLoading = false;
    }
  }

  private follow(kit?: TourKit): void {
    if (!kit) return;
    this.kit = kit;
    kit.on('flow_started', (payload) => {
      if (!payload?.flowId) return;
      if (!this.hasClient) return this.tell(kit, (kit) => kit.reset()); // it was meant for the one who has just left
      this.current = payload.flowId;
      this.queue.add({ type: MarketingPopupSource.APPCUES, data: payload.flowId });
    });
    for (const end of ['flow_completed', 'flow_skipped', 'flow_aborted']) kit.on(end, () => this.finish(this.current));
    this.begin();
  }

  /** Tells who is here, and what a tour depends on. */
  identify(properties: Record<string, unknown> = this.user.getUserProperties()): void {
    if (this.hasClient) this.tell(this.kit, (kit) => kit.identify(String(this.user.profileId()), properties));
  }

  /** What a tour may have been waiting for. */
  track(event: string): void {
    this.latest = event;
    if (this.hasClient) this.tell(this.kit, (kit) => kit.track(event));
  }

  /** Shows a tour when its turn has come. */
  show(flow: string): void {
    if (this.hasClient) this.queue.add({ type: MarketingPopupSource.APPCUES, data: flow });
  }

  /** Takes all tours of this client off the screen. */
  logout(): void {
    this.queue.drop(MarketingPopupSource.APPCUES);
    this.tell(this.kit, (kit) => kit.reset());
  }

  private begin(): void {
    this.identify();
    if (this.latest) this.track(this.latest);
  }

  private finish(flow?: string): void {
    this.current = undefined;
    const item = this.queue.queue().find(({ data }) => data === flow);
    if (item) this.queue.finish(item);
  }

  private takeTurns(): void {
    const [head] = this.queue.queue();
    if (head?.type !== MarketingPopupSource.APPCUES) {
      const { current } = this;
      this.current = undefined;
      if (current) this.tell(this.kit, (kit) => kit.reset()); // takes it off the screen
    } else if (head.data !== this.current) {
      this.identify();
      this.tell(this.kit, (kit) => kit.show(head.data));
      setTimeout(() => {
        if (this.current !== head.data) this.queue.finish(head);
      }, LONGEST_START);
    }
  }
}
