import { Injector, type Signal, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { formatMoney } from '@wv/domains/shared/ui';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import type { DisqualificationRule, SocialCompetition } from '@wv/social-trading/core/competitions';
import { type Observable, ignoreElements, tap } from 'rxjs';
import { CompetitionsLiveSocket } from './competitions-live-socket';

/** Tells clients on whichever page that they are out, and why; or that nobody was free for a duel. */
export function tellNews(competitions: Signal<Readonly<Record<string, SocialCompetition>>>): Observable<never> {
  const [live, texts, toasts] = [inject(CompetitionsLiveSocket), inject(TranslocoService), inject(NotificationController)];
  const injector = inject(Injector);
  const warn = (text: string, params = {}) =>
    toasts.warning({ content: texts.translate<string>(text, params), options: { persist: true } });

  return live.messages$.pipe(
    tap(({ event, data }) => {
      if (event === 'USER_DISQUALIFIED') {
        const { competitionId, data: rules } = data as { competitionId: string; data?: unknown };
        const broken = (Array.isArray(rules) ? (rules as DisqualificationRule[]) : []).find(({ isEligible }) => !isEligible);
        const { currentEquity, borderEquity } = broken?.payload ?? {};
        const title = competitions()[competitionId]?.title ?? '';
        if (currentEquity === undefined || borderEquity === undefined) warn('competitions_out_news', { title });
        else {
          const write = (equity: number) => formatMoney(equity, 'USD');
          warn('competitions_out_why', { title, equity: write(currentEquity), border: write(borderEquity) });
        }
      }
      if (event === 'ONE_VS_ONE_EXPIRED') {
        warn('competitions_nobody_free');
        void import('../join/reload-wallet').then(({ reloadWallet }) => reloadWallet(injector));
      }
    }),
    ignoreElements(),
  );
}
