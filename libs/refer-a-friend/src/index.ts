export * from './eligibility.service';
export * from './referral-pages';
export * from './offered';
