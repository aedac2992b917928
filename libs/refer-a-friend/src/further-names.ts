// Offered to applications that are built elsewhere: the parts of the page, and what they read.
export * from './email-form';
export * from './history-entry';
export * from './history-summary';
export * from './how-it-works';
export * from './invite';
export * from './invite-facade';
export * from './navbar';
export * from './refer-a-friend-api.service';
export * from './refer-a-friend.store';
export * from './referral-banner';
export * from './referral-history';
export * from './referral-records';
export * from './referrals-rewards';
export * from './stats-chart';
export * from './status-indicator';
