export const WalletTransactionType = {
  RAF: 'RAF',
  AUTO_REBATE: 'AUTO_REBATE',
  CAMPAIGN_REBATE: 'CAMPAIGN_REBATE',
  COMPETITIONS: 'COMPETITIONS',
  WITHDRAWAL: 'WITHDRAWAL',
  SOCIAL_TRADING: 'SOCIAL_TRADING',
  ADJUSTMENT: 'ADJUSTMENT',
} as const;
export type WalletTransactionType = (typeof WalletTransactionType)[keyof typeof WalletTransactionType];
