import { keys } from '../../keys/keys';

export const PortfolioKeys = keys(
  'portfolio',
  `
    subscriptions increaseInvestment investmentNotesBold investmentNotes exitStrategyNotesBold exitStrategyNotes
    pauseStrategyNotesBold pauseStrategyNotes resumeStrategyNotes confirmUpdate pauseStrategy subscriptionSuspended
    resumeStrategy subscriptionResumed exit strategySettings exitStrategy exitStrategySuccess riskManagement
    positionSuccessDelete positionsSuccessDelete positionsSLSuccessUpdate positionsTPSuccessUpdate
    positionSLCurrentUpdate positionTPCurrentUpdate areYouSureYouWantToResumeSubscription
    areYouSureYouWantToSuspendSubscription openPositions closedPositions marketIsClosed subscriptionSLUpdatedSuccess
    subscriptionTPUpdatedSuccess subscriptionTPSLUpdatedSuccess
  `,
  {
    findMoreStrategies: 'socialTrading.findSimilarStrategies',
  },
);
