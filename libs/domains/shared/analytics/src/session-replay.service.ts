import { DestroyRef, Injector, Service, type Signal, inject, isSignal } from '@angular/core';
import { takeUntilDestroyed, toObservable } from '@angular/core/rxjs-interop';
import { APP_VERSION, environment, settings } from '@wv/core/config';
import { Logger } from '@wv/core/data-access';
import { loadScript } from '@wv/core/util';
import { UserStore } from '@wv/domains/shared/user';
import { type Observable, isObservable, of } from 'rxjs';
import { followConsentingClient } from './consenting-client';
import { withoutPrivateFields } from './private-fields';
import { injectTellOutside } from './tell-outside';

/**
 * Below it, recordings show grey blocks in place of texts, pictures and what is typed. Only elements of the class "fs-unmask" are
 * shown: those whose words are the same for every client. Nothing at all is kept of those of the class "fs-exclude".
 */
const MASK = 'fs-mask';

/** What the session-replay service's script puts on the page. */
interface ReplayKit {
  setUserVariables(client: string, variables: Record<string, unknown>): void;
  event(name: string, properties: Record<string, unknown>): void;
  /** Ends a recording, and begins one. */
  shutdown(): void;
  restart(): void;
}

type Properties = Record<string, unknown>;

/** Recordings of what clients do, for those who allow analytical cookies, and only while they are signed in. */
@Service()
export class FullStoryService {
  private readonly user = inject(UserStore);
  private readonly version = inject(APP_VERSION, { optional: true });
  private readonly logger = inject(Logger);
  private readonly injector = inject(Injector);
  private readonly tellOutside = injectTellOutside('session replay');
  /** The last moment: a recording begins with it. */
  private latest?: [name: string, properties: Properties];
  /** The client being recorded. */
  private client: number | null = null;
  private isRecording = false;
  private loading?: Promise<void>;

  constructor() {
    if (settings.replayScript) followConsentingClient('analytical', (client) => void this.follow(client));
  }

  /** Marks a moment that somebody may look for in the recording. */
  logEvent(name: string, properties: Properties = {}): void {
    this.latest = [name, properties];
    if (this.isRecording) this.tell((kit) => kit.event(name, withoutPrivateFields(properties)));
  }

  /** Marks each moment at which a signal or a stream has a value, as long as the owner is there. */
  logEventOnTrigger<Value>(
    name: string,
    trigger: Signal<Value> | Observable<Value> | Value,
    describe: (value: Value) => Properties = () => ({}),
    owner = this.injector.get(DestroyRef),
  ): void {
    const stream = isSignal(trigger) ? toObservable(trigger, { injector: this.injector }) : trigger;
    const values: Observable<Value> = isObservable(stream) ? stream : of(stream);
    values.pipe(takeUntilDestroyed(owner)).subscribe((value) => this.logEvent(name, describe(value)));
  }

  setUserVariables(variables: Properties): void {
    this.tell((kit) => kit.setUserVariables(String(this.client), withoutPrivateFields(variables)));
  }

  private async follow(client: number | null): Promise<void> {
    if (client === this.client) return;
    this.tell((kit) => kit.shutdown());
    this.client = client;
    this.isRecording = false;
    if (!client) return;
    document.body.classList.add(MASK);
    await (this.loading ??= loadScript(settings.replayScript)).catch((error) => {
      this.loading = undefined;
      this.logger.warn('[Analytics] loading the session replay', error);
    });
    if (client !== this.client) return; // left meanwhile
    this.tell((kit) => kit.restart());
    this.isRecording = true;
    const { environmentName } = environment;
    this.setUserVariables({ brand: this.user.brandName(), environment: environmentName, version: this.version });
    if (this.latest) this.logEvent(...this.latest);
  }

  private tell(message: (kit: ReplayKit) => void): void {
    if (this.client) this.tellOutside((globalThis as { FS?: ReplayKit }).FS, message);
  }
}
