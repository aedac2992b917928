import { Service, inject } from '@angular/core';
import { GoogleTagManagerService, type TagEvent } from '@wv/domains/shared/analytics';

export const TagManagerEvent = {
  COPY_STRATEGY_SUCCESS: 'CopyStrategySuccess',
  COPY_STRATEGY_ERROR: 'CopyStrategyError',
  CLICKED_CREATE_INVESTOR: 'ClickedCreateInvestor',
  CREATE_INVESTOR_SUCCESS: 'CreateInvestorSuccess',
  CREATE_INVESTOR_ERROR: 'CreateInvestorError',
  CREATE_INVESTOR_VERIFY: 'CreateInvestorVerifyAdditionalActions',
  VISITED_SPA: 'VisitedStrategyManagerArea',
  DEPOSIT: 'Deposit',
  INTERNAL_TRANSFER: 'InternalTransfer',
  WITHDRAWAL: 'Withdrawal',
  CREATE_STRATEGY_SUCCESS: 'CreateStrategySuccess',
  CREATE_STRATEGY_ERROR: 'CreateStrategyError',
  CLICKED_COMPETITION_BANNER: 'ClickedCompetitionBanner',
  JOIN_REAL_COMPETITION_SUCCESS: 'JoinRealCompetitionSuccess',
  JOIN_DEMO_COMPETITION_SUCCESS: 'JoinDemoCompetitionSuccess',
  JOIN_COMPETITION_ERROR: 'JoinCompetitionError',
  EXIT_STRATEGY: 'ExitStrategy',
  PAUSE_STRATEGY: 'PauseStrategy',
  RESUME_STRATEGY: 'ResumeStrategy',
  CLOSE_POSITION: 'ClosePosition',
  SHARE_POST: 'SharePost',
} as const;
export type TagManagerEvent = (typeof TagManagerEvent)[keyof typeof TagManagerEvent];

/** Tells the tag manager what happens here, once the client has allowed it. */
@Service()
export class TagManagerService {
  private readonly tags = inject(GoogleTagManagerService);

  sendSTEvent(event: TagManagerEvent): void {
    this.sendEvent({ event });
  }
  sendEvent(record: TagEvent): void {
    this.tags.sendEvent(record);
  }
  /** A page without a tag manager has none. */
  getDataLayer(): unknown[] {
    return (globalThis as { dataLayer?: unknown[] }).dataLayer ?? [];
  }
}
