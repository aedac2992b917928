/** What a competition may ask of those who join. */
export const CompetitionRequirementKey = {
  KYC_STATUS: 'kycStatus',
  EQUITY: 'equity',
  IS_PROVIDER: 'isProvider',
  IS_INVESTOR: 'isInvestor',
  DEPOSIT: 'deposit',
  IS_COUNTRY_ENABLED: 'isCountryEnabled',
  IS_SYMBOL_ENABLED: 'isSymbolEnabled',
  IS_ACCOUNT_TYPE_ENABLED: 'isAccountTypeEnabled',
  IS_AFFILIATE_COMPETITION: 'isAffiliateEnabled',
  IS_AFFILIATE_TNCRE_ENABLED: 'isAffiliateTNCREnabledEnabled',
  DEMO_LIMIT: 'demoLimit',
  SUM_EQUITY: 'sumEquity',
  WEEKLY_DEMO_LIMIT: 'weeklyDemoLimit',
} as const;
