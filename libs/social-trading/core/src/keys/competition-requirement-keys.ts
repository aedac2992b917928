import { keys } from './keys';

/** The texts of what a competition asks of those who join, by the type of the condition. */
export const CompetitionRequirementKeys = keys(
  'competitions',
  `
    isAccountTypeEnabled_in isAccountTypeEnabled_not_in isAssetAllocationClassEnabled_in
    isAssetAllocationClassEnabled_not_in isCountryEnabled_in isCountryEnabled_not_in isAffiliateEnabled_in
    isAffiliateEnabled_not_in isSymbolEnabled_in isSymbolEnabled_not_in
  `,
  {
    'kycStatus_!=': 'competitions.nokycStatus',
    'kycStatus_=': 'competitions.iskycStatus',
    'sumEquity_>=': 'competitions.sumEquityover',
    'sumEquity_<=': 'competitions.sumEquitybelow',
    'isAffiliateTNCREnabledEnabled_=': 'competitions.isAffiliateTNCREnabledEnabled',
    'isAffiliateTNCREnabledEnabled_!=': 'competitions.isAffiliateTNCREnabledEnabled_not',
    'equity_>=': 'competitions.requirement.equityover',
    'equity_<=': 'competitions.requirement.equitybelow',
    'demoLimit_>': 'competitions.demoLimitmin',
    'demoLimit_<': 'competitions.demoLimitmax',
    notisInvestor: 'competitions.notIsInvestor',
    notisProvider: 'competitions.notIsProvider',
  },
);
