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
  private readonly promotion = computed((): PromotionWindow | undefined => {
    const group = groupOf(this.user.country());
    const promotion = group && this.windows[group];
    return promotion?.languages.includes(this.user.preferredLanguage()?.toLowerCase() ?? '') ? promotion : undefined;
  });
  /** Where the button leads. */
  readonly page = computed(() => this.promotion()?.page);
  readonly isEligibleForPromotions = computed(() => this.eligibility.isEligibleFor(EligibilityFlag.Promotions));
  readonly showPromotionButton = computed(
    () => this.isTime() && !!this.promotion() && !this.isMobile() && this.isEligibleForPromotions(),
  );
  private readonly isTime = signal(false);
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    effect(() => {
      const promotion = this.promotion();
      untracked(() => this.follow(promotion));
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
  }

  private follow(promotion?: PromotionWindow): void {
    clearTimeout(this.timer);
    const now = this.clock.getDate();
    const next = promotion && [promotion.start, promotion.end].find((moment) => moment > now);
    this.isTime.set(!!next && next === promotion.end);
    if (next) this.timer = setTimeout(() => this.follow(promotion), Math.min(+next - +now, LONGEST_WAIT));
  }
}
