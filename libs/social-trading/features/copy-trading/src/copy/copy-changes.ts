import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { formatMoney, injectAsk } from '@wv/domains/shared/ui';
import { DialogIds, StModalService } from '@wv/social-trading/core/shell';
import type { Subscription } from '@wv/social-trading/core/subscriptions';
import { Copies } from './copies';
import { injectTellEnd } from './tell-end';

/** What clients can do with a copy of theirs. Each function opens its panel or question, and sees to the rest. */
@Service()
export class CopyChanges {
  private readonly copies = inject(Copies);
  private readonly modals = inject(StModalService);
  private readonly texts = inject(TranslocoService);
  private readonly ask = injectAsk();
  private readonly tell = injectTellEnd();

  /** Reactive. */
  isRunning(copy: Subscription): boolean {
    return this.copies.isChanging(copy);
  }

  investMore(copy: Subscription): void {
    void this.modals.open(DialogIds.INVESTMENT_DIALOG, { copy });
  }
  changeMultiplier(copy: Subscription): void {
    void this.modals.open(DialogIds.FIXED_ALLOCATION_DIALOG, { copy });
  }
  changeProtection(copy: Subscription): void {
    void this.modals.open(DialogIds.RISK_MANAGEMENT_DIALOG, { copy });
  }

  async pause(copy: Subscription): Promise<void> {
    const params = { name: copy.strategy.name };
    const isSure = await this.ask({
      id: DialogIds.PAUSE_SUBSCRIPTION,
      title: 'copy_pause_title',
      content: 'copy_pause_text',
      button: 'copy_pause',
      params,
    });
    if (isSure) await this.tell(await this.copies.pause(copy), 'copy_paused', params);
  }

  async resume(copy: Subscription): Promise<void> {
    const params = { name: copy.strategy.name };
    const isSure = await this.ask({ title: 'copy_resume_title', content: 'copy_resume_text', button: 'copy_resume', params });
    if (isSure) await this.tell(await this.copies.resume(copy), 'copy_resumed', params);
  }

  /** The fee follows the prices, so the copy is read before the question names it, and afterwards to tell what was taken. */
  async stop(copy: Subscription): Promise<void> {
    if (this.isRunning(copy)) return;
    const { name } = copy.strategy;
    const seen = await this.copies.look(copy);
    if (seen.end !== 'read') return void (await this.tell(seen, '', { name }));
    const { feeDue, currency } = seen.copy;
    const isSure = await this.ask({
      id: DialogIds.EXIT_SUBSCRIPTION,
      title: 'copy_stop_title',
      content: 'copy_stop_text',
      button: 'copy_stop',
      params: { name, fee: formatMoney(feeDue, currency) },
    });
    if (!isSure) return;
    const ended = await this.copies.stop(seen.copy);
    const fee = ended.fee === undefined ? '' : `${this.texts.translate('copy_fee')}: ${formatMoney(ended.fee, currency)}`;
    await this.tell(ended, 'copy_stopped', { name }, fee);
  }
}
