import { keys } from '../../keys/keys';

export const PlaceholderKeys = keys(
  'placeholders',
  `
    noJoinedCompetitions noProviderSubscriptionsDetails noClosedProviderSubscriptionsDetails
    noActiveProviderSubscriptionsDetails noFeesReceivedYet noStrategyInvestors managerHasNoOpenPositions noPostsFounded
    noPositionsYet noOpenedPositions noWinningPositions noLosingPositions noActivePositions noClosedPositions
    noUserRankings noUserPositions noPerformanceYet noUserPerformance noUserEquity noLosingSymbols noWinningSymbols
    noSymbolsAvailable featureUnavailable joinCompetitionToStartTrading noCompetitionHistory noCompetitionPayments
    noStatsAvailable emptyWithNoReason
  `,
  {
    noLastActivitiesYet: 'placeholders.noLastActivityYet',
  },
);
