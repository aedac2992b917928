import { type OnDestroy, Service, signal } from '@angular/core';
import { Subscription, interval } from 'rxjs';

const LENGTH = 60;

/** The countdown of one screen, which provides it. */
@Service({ autoProvided: false })
export class TimerService implements OnDestroy {
  private readonly seconds = signal(LENGTH);
  /** Whole seconds. */
  readonly timeLeft = this.seconds.asReadonly();
  private ticks = Subscription.EMPTY;

  /** Back to the full length, and still. */
  reset(): void {
    this.ticks.unsubscribe();
    this.seconds.set(LENGTH);
  }

  start(): void {
    this.ticks.unsubscribe();
    if (!this.timeLeft()) this.seconds.set(LENGTH);
    // By the clock, since a page in the background gets fewer ticks.
    const end = performance.now() + this.timeLeft() * 1000;
    this.ticks = interval(1000).subscribe(() => {
      this.seconds.set(Math.max(0, Math.round((end - performance.now()) / 1000)));
      if (!this.timeLeft()) this.ticks.unsubscribe();
    });
  }

  ngOnDestroy(): void {
    this.ticks.unsubscribe();
  }
}
