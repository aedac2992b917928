import { Injectable, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { isScriptSandboxLoaded, loadScriptSandbox } from '@qk/onboarding';
import { Logger } from '@wv/core/data-access';
import { getAssetsPath } from '@wv/core/util';
import { BehaviorSubject, filter, take } from 'rxjs';

/** Brings the machine that forms' scripts run in, once a form has a script. */
@Injectable()
export class ScriptLoader {
  private readonly state = new BehaviorSubject(true);
  readonly isReady = toSignal(this.state, { requireSync: true });
  readonly ready$ = this.state.pipe(filter(Boolean), take(1));
  readonly hasFailed = signal(false);
  private readonly logger = inject(Logger);

  start(script?: string): void {
    this.state.next(!script || isScriptSandboxLoaded());
    if (!this.isReady()) void this.load();
  }

  async load(): Promise<void> {
    this.hasFailed.set(false);
    try {
      await loadScriptSandbox(getAssetsPath('quickjs.wasm', 'host'));
      this.state.next(true);
    } catch (error) {
      this.logger.error('[ONBOARDING] form scripts cannot run', error);
      this.hasFailed.set(true);
    }
  }
}
