import { Injector, Service, afterNextRender, inject, signal } from '@angular/core';
import { canRunPatterns, canRunScripts, runPattern, scriptsAtRest, startPatterns, startScripts } from '@qk/onboarding';
import { Logger } from '@wv/core/data-access';
import { BehaviorSubject, Subject, filter, take } from 'rxjs';

/** Brings the machine that forms' scripts run in, once a form has a script or a pattern that may take long. */
@Service({ autoProvided: false })
export class ScriptLoader {
  /** Whether the form can be shown: its script has said what it hides and fills in. */
  readonly isReady = signal(true);
  /** Scripts or patterns can run from now on. Until then, answers pass unchecked. */
  readonly arrived$ = new Subject<void>();
  readonly hasFailed = signal(false);
  private readonly canRun = new BehaviorSubject(true);
  readonly ready$ = this.canRun.pipe(filter(Boolean), take(1));
  private needsPatterns = false;
  private readonly logger = inject(Logger);
  private readonly injector = inject(Injector);

  start(script?: string): void {
    this.isReady.set(!script);
    this.canRun.next(!script || canRunScripts());
    if (!script) return;
    if (canRunScripts()) this.showAfterFirstAnswers();
    else void this.load();
  }

  async load(): Promise<void> {
    this.hasFailed.set(false);
    try {
      await startScripts();
      this.canRun.next(true);
      this.arrived$.next();
      this.showAfterFirstAnswers();
    } catch (error) {
      this.logger.error('[ONBOARDING] form scripts cannot run', error);
      this.hasFailed.set(true);
    }
  }

  /** The form does not wait for its patterns: the gateway checks every answer again. */
  bringForPatterns(): void {
    if (canRunPatterns()) return;
    this.needsPatterns = true;
    if (this.isReady()) void this.loadPatterns();
  }

  /** Their machine starts in the page's own thread, so not before the form is shown. */
  private async loadPatterns(): Promise<void> {
    if (!this.needsPatterns) return;
    this.needsPatterns = false;
    try {
      await startPatterns();
      // The first run takes longest: better now than when the client types.
      runPattern('', '');
      this.arrived$.next();
    } catch (error) {
      this.logger.warn('[ONBOARDING] some patterns are left to the gateway', error);
    }
  }

  /** The fields ask when they are drawn. */
  private showAfterFirstAnswers(): void {
    const show = async () => {
      await scriptsAtRest();
      this.isReady.set(true);
      await this.loadPatterns();
    };
    afterNextRender(() => void show(), { injector: this.injector });
  }
}
