// In a file of its own, because forms come with it.
export { InvestorAccountService } from '@wv/social-trading/core/investor';
