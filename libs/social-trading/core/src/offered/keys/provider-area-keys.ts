import { keys } from '../../keys/keys';

export const ProviderAreaKeys = keys(
  'providerArea',
  `
    subscriptionsDetailed countryName initialInvestment totalInvestment investorInvestments highWatermark currentProfit
    feesProfit pendingFee createStrategy createManagerAccount historyImportAccounts historyImportAccountsTooltip
    statistic allocation riskAllocation riskFigures managersFees monthlyFees feeDetails returnsInvestor existingAccount
    newAccount strategyName performanceFee returns profitability maxDailyProfit avgLossPerTrade avgProfitPerTrade
    maxDailyLoss bestTrade worstTrade strategySwitchedToPrivate strategySwitchedToPublic createStrategySuccessMsg
    createStrategySuccessTitle subscriptionId transactionId processTime day week month quarter year allTime
    noStrategyCreated hiddenAutomatically hiddenAutomaticallyFullText tradesTotal hiddenAutomaticallyDescription visible
    editStrategy editStrategySuccess editStrategySubscribersNote destinationPreference
  `,
  {
    ok: 'providerArea.OK',
  },
);
