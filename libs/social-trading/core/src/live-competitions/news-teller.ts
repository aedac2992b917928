import { DOCUMENT, Injector, Service, effect, inject, untracked } from '@angular/core';
import { Router } from '@angular/router';
import { PATHS } from '@wv/core/config';
import { formatMoney } from '@wv/domains/shared/ui';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { type SocialCompetition, CompetitionsStore, prizeAt } from '@wv/social-trading/core/competitions';
import { CompetitionSession } from './competition-session';
import { DuelNotice } from './duel-notice';
import { type CompetitionNews, newsBetween } from './news';

/** Tells clients on whichever page what has become of a competition that they take part in, and leads them into a duel. */
@Service()
export class NewsTeller {
  private readonly document = inject(DOCUMENT);
  private readonly injector = inject(Injector);
  private readonly router = inject(Router);
  private readonly session = inject(CompetitionSession);
  private readonly toasts = inject(NotificationController);
  /** Duels that the client is on the way into, or has been told of. */
  private readonly entered = new Set<string>();
  private known: readonly SocialCompetition[] = [];

  constructor() {
    const { competitions } = inject(CompetitionsStore);
    effect(() => {
      const [before, now] = [this.known, competitions()];
      this.known = now;
      const wasSearching = before.some(({ _additional: own }) => own?.queue);
      untracked(() => newsBetween(before, now).forEach((news) => this.tell(news, wasSearching)));
    });
  }

  /** @param isAwaited Those who wait for it are led there; others only hear of it, as they may be busy with something else. */
  async enterDuel(id: string, isAwaited: boolean): Promise<void> {
    if (this.entered.has(id)) return;
    this.entered.add(id);
    await this.session.renew();
    const address = `/${PATHS.competitions}/${id}`;
    if (`${this.router.url}/`.startsWith(`${address}/`)) return;
    if (isAwaited && this.document.visibilityState === 'visible') void this.router.navigateByUrl(address);
    else this.toasts.success({ content: DuelNotice, componentRefInputs: { address }, options: { persist: true } });
  }

  private tell({ kind, competition }: CompetitionNews, wasSearching: boolean): void {
    const { title, participantsCounters, prizePool, _additional: own } = competition;
    const write = (equity?: number) => (equity === undefined ? '–' : formatMoney(equity, 'USD'));
    const warn = (text: string, params = {}) => this.toasts.warning({ text, params, options: { persist: true } });
    if (kind === 'duel') return void this.enterDuel(competition.id, wasSearching);
    if (kind === 'out') {
      return own?.borderEquity === undefined
        ? warn('competitions_out_news', { title })
        : warn('competitions_out_why', { title, equity: write(own.currentEquity), border: write(own.borderEquity) });
    }
    if (kind === 'alone') warn('competitions_nobody_free');
    else {
      const prize = own?.hasTradingActivity ? prizeAt(competition, own.rank) : 0;
      const place = { title, rank: own?.rank, total: participantsCounters.total.toLocaleString('en') };
      const news = own?.hasTradingActivity ? 'competitions_over_news' : 'competitions_idle_news';
      const text = prize ? 'competitions_won_news' : news;
      const params = { ...place, prize: formatMoney(prize, prizePool.total.currency) };
      this.toasts[prize ? 'success' : 'warning']({ text, params, options: { persist: true } });
    }
    void this.reloadWallet();
  }

  /** Loaded on demand, since pages that only look at competitions need no wallet. */
  private async reloadWallet(): Promise<void> {
    const { reloadWallet } = await import('./reload-wallet');
    reloadWallet(this.injector);
  }
}
