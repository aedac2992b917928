import { keys } from '../../keys/keys';

export const WalletKeys = keys(
  'wallet',
  `
    noTransactionsYet JoinCompetitionFee RevealCompetitionFee RebuyCompetitionFee CompetitionRefund DepositFromAccount
    CompetitionRemainingBalance RealCompetitionPrize DemoCompetitionPrize
  `,
);
