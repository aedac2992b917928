import { inject } from '@angular/core';
import { GoogleTagManagerService, GtmEvents } from '@wv/domains/shared/analytics';

export const FundingAnalyticsEvent = {
  DepositRequestSubmitted: 'Deposit Request Submitted',
  DepositConfirmationSubmitted: 'Deposit Confirmation Submitted',
  DepositRequestCompleted: 'Deposit Request Completed',
  WithdrawRequestSubmitted: 'Withdraw Request Submitted',
  PendingWithdrawalCancelled: 'Pending Withdrawal Cancelled',
  InternalTransferSubmitted: 'Internal Transfer Submitted',
  LDRegistrationSubmitted: 'Local Depositor Registration Submitted',
  LDToClientTransferSubmitted: 'Local Depositor To Client Transfer Submitted',
  RequestLDInfoSubmitted: 'Request Local Depositor Info Submitted',
  SubscribeToLDSubmitted: 'Subscribe to Local Depositor Submitted',
  FundingAccountSwitched: 'Funding Account Switched',
  FundingWidgetTriggered: 'Funding Widget Triggered',
  TransactionHistoryDepositTypeTriggered: 'Deposit Transactions Queried',
  TransactionHistoryWithdrawalTriggered: 'Withdrawal Transactions Queried',
  TransactionHistoryPendingWithdrawalTriggered: 'Pending Withdrawal Transactions Queried',
  TransactionHistoryOtherTriggered: 'Other Transactions Queried',
  WithdrawalMfaStarted: 'Withdrawal MFA Started',
  WithdrawalEmailVerificationRequested: 'Withdrawal Email Verification Requested',
  WithdrawalEmailVerificationRedeemed: 'Withdrawal Email Verification Redeemed',
} as const;
export type FundingAnalyticsEvent = (typeof FundingAnalyticsEvent)[keyof typeof FundingAnalyticsEvent];

/** Tells what clients do here, and nothing of whose money it is or how much. */
export function injectReport(): (event: FundingAnalyticsEvent | undefined) => void {
  const tags = inject(GoogleTagManagerService);
  return (event) => {
    if (event) tags.sendEvent({ event, eventValue: '' });
    // Campaigns are measured by this event.
    if (event === FundingAnalyticsEvent.DepositRequestCompleted) tags.sendEvent(GtmEvents.deposit);
  };
}
