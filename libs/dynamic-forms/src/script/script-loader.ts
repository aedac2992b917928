import { Injectable, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { isScriptSandboxLoaded, loadScriptSandbox, runPattern } from '@qk/onboarding';
import { Logger } from '@wv/core/data-access';
import { getAssetsPath } from '@wv/core/util';
import { BehaviorSubject, Subject, filter, take } from 'rxjs';

/** Brings the machine that forms' scripts run in, once a form has a script or a pattern that may take long. */
@Injectable()
export class ScriptLoader {
  private readonly state = new BehaviorSubject(true);
  readonly isReady = toSignal(this.state, { requireSync: true });
  readonly ready$ = this.state.pipe(filter(Boolean), take(1));
  /** Answers have passed unchecked until now. */
  readonly arrived$ = new Subject<void>();
  readonly hasFailed = signal(false);
  private readonly logger = inject(Logger);
  private arriving?: Promise<void>;

  start(script?: string): void {
    this.state.next(!script || isScriptSandboxLoaded());
    if (!this.isReady()) void this.load();
  }

  async load(): Promise<void> {
    this.hasFailed.set(false);
    try {
      await this.bring();
      this.state.next(true);
    } catch (error) {
      this.logger.error('[ONBOARDING] form scripts cannot run', error);
      this.hasFailed.set(true);
    }
  }

  /** The form does not wait for its patterns: the gateway checks every answer again. */
  async bringForPatterns(): Promise<void> {
    try {
      await this.bring();
      // The first use takes longest, and shall not wait for a key.
      runPattern('', '');
    } catch (error) {
      this.logger.warn('[ONBOARDING] some patterns are left to the gateway', error);
    }
  }

  private bring(): Promise<void> {
    if (isScriptSandboxLoaded()) return Promise.resolve();
    this.arriving ??= loadScriptSandbox(getAssetsPath('quickjs.wasm', 'host'))
      .then(() => this.arrived$.next())
      .finally(() => (this.arriving = undefined));
    return this.arriving;
  }
}
