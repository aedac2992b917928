/** The answers of a strategy's form. The gateway names refused ones by the same keys. */
export const CreateStrategyFieldKey = {
  TRADING_PLATFORM_TYPE: 'manager.platform',
  ACCOUNT_TYPE: 'manager.account_type',
  ACCOUNT_LEVERAGE: 'manager.leverage',
  ACCOUNT_CURRENCY: 'manager.base_currency',
  ACCOUNT_BONUS: 'manager.account_bonus',
  PARTNER_CODE_PROMPT: 'manager.partner_code_prompt',
  PARTNER_CODE: 'manager.partner_code',
  IMPORT_HISTORY_FROM: 'manager.import_history_from',
  PASSWORD: 'manager.password',
  AGREE_TERMS: 'agree_terms',
  STRATEGY_NAME: 'name',
  PERFORMANCE_FEE: 'performance_fee',
  DESCRIPTION: 'description',
  MIN_INVESTMENT: 'minimum_investment',
  TYPE: 'type',
  PASSWORD_TOGGLE: 'passwordToggle',
  HISTORY_TOGGLE: 'historyToggle',
  STRATEGY_PASSWORD: 'password',
  FEES_DESTINATION_TITLE: 'feesDestinationTitle',
  FEES_DESTINATION_RADIO: 'feesDestination',
} as const;
export type CreateStrategyFieldKey = (typeof CreateStrategyFieldKey)[keyof typeof CreateStrategyFieldKey];
