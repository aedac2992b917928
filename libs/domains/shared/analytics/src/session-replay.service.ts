import { Service, inject } from '@angular/core';
import { APP_VERSION, environment, settings } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { loadScript } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { followConsentingClient } from './consenting-client';
import { withoutPrivateFields } from './private-fields';
import { injectTellOutside } from './tell-outside';

/** What the session-replay service's script puts on the page. Its recordings leave out all elements of the class "fs-exclude". */
interface ReplayKit {
  setUserVariables(client: string, variables: Record<string, unknown>): void;
  event(name: string, properties: Record<string, unknown>): void;
  /** Ends a recording, and begins one. */
  shutdown(): void;
  restart(): void;
}

/** Recordings of what clients do, for those who allow analytical cookies, and only while they are signed in. */
@Service()
export class FullStoryService {
  private readonly user = inject(UserStore);
  private readonly version = inject(APP_VERSION, { optional: true });
  private readonly logger = inject(Logger);
  private readonly tellOutside = injectTellOutside('session replay');
  /** The client being recorded. */
  private client: number | null = null;
  private loading?: Promise<void>;

  constructor() {
    if (settings.replayScript) followConsentingClient('analytical', (client) => void this.follow(client));
  }

  /** Marks a moment that somebody may look for in the recording. */
  logEvent(name: string, properties: Record<string, unknown> = {}): void {
    this.tell((kit) => kit.event(name, withoutPrivateFields(properties)));
  }

  private async follow(client: number | null): Promise<void> {
    if (client === this.client) return;
    this.tell((kit) => kit.shutdown());
    this.client = client;
    if (!client) return;
    await (this.loading ??= loadScript(settings.replayScript)).catch((error) => {
      this.loading = undefined;
      this.logger.warn('[Analytics] loading the session replay', error);
    });
    if (client !== this.client) return; // left meanwhile
    this.tell((kit) => {
      kit.restart();
      kit.setUserVariables(String(client), {
        brand: this.user.brandName(),
        environment: environment.environmentName,
        version: this.version,
      });
    });
  }

  private tell(message: (kit: ReplayKit) => void): void {
    if (this.client) this.tellOutside((globalThis as { FS?: ReplayKit }).FS, message);
  }
}
