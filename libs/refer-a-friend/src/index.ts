export * from './eligibility.service';
export * from './referral-pages';
