import { DestroyRef, Service, computed, effect, inject, signal, untracked } from '@angular/core';
import { ServerTimeService } from '@wv/core/data-access';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { EligibilityFlag, EligibilityStore, UserStore } from '@wv/domains/shared/user';
import { PROMOTION_WINDOWS, type PromotionWindow, groupOf } from './promotion-windows';

/** A browser's timer cannot wait longer: it would fire at once. */
const LONGEST_WAIT = 2 ** 31 - 1;

/** Whether the header announces an event, which it does for some countries and languages and for a time. */
@Service()
export class PromotionButtonService {
  private readonly windows = inject(PROMOTION_WINDOWS);
  private readonly user = inject(UserStore);
  private readonly clock = inject(ServerTimeService);
  private readonly eligibility = inject(EligibilityStore);
  private readonly isMobile = inject(BreakpointsService).isMobile;
  private readonly started = signal(false);
  private readonly ended = signal(false);
  private readonly timers = new Map<'start' | 'end', ReturnType<typeof setTimeout>>();

  private readonly promotion = computed((): PromotionWindow | undefined => {
    const group = groupOf(this.user.country());
    const promotion = group && this.windows[group];
    return promotion?.languages.includes(this.user.preferredLanguage()?.toLowerCase() ?? '') ? promotion : undefined;
  });
  /** Where the button leads. */
  readonly page = computed(() => this.promotion()?.page);
  readonly isEligibleForPromotions = computed(() => this.eligibility.isEligibleFor(EligibilityFlag.Promotions));
  readonly showPromotionButton = computed(() => {
    const promotion = this.promotion();
    if (this.isMobile() || !promotion || !this.isEligibleForPromotions()) return false;
    return this.started() && !this.ended() && this.clock.getDate() < promotion.end;
  });

  constructor() {
    effect(() => {
      const promotion = this.promotion();
      if (promotion) untracked(() => this.schedule(promotion));
    });
    inject(DestroyRef).onDestroy(() => this.cancel());
  }

  private schedule({ start, end }: PromotionWindow): void {
    this.cancel();
    this.started.set(false);
    this.ended.set(false);
    this.waitFor('start', start, () => this.started.set(true));
    this.waitFor('end', end, () => this.ended.set(true));
  }

  private waitFor(name: 'start' | 'end', moment: Date, act: () => void): void {
    const wait = +moment - +this.clock.getDate();
    if (wait <= 0) act();
    else
      this.timers.set(
        name,
        setTimeout(() => this.waitFor(name, moment, act), Math.min(wait, LONGEST_WAIT)),
      );
  }

  private cancel(): void {
    for (const timer of this.timers.values()) clearTimeout(timer);
  }
}
