import { commonEnvironment, settings } from '@wv/core/config';

const offered = settings.assistantFeatures.split(' ');
/** A development build offers everything, a deployment what it names. */
const isOffered = (feature: string): boolean => !commonEnvironment.production || offered.includes(feature);

export const environment = {
  ...commonEnvironment,
  applicationName: 'ai',
  featureFlags: {
    regenerate: isOffered('regenerate'),
    stopGeneration: isOffered('stopGeneration'),
    bookmark: isOffered('bookmark'),
    scrollToBottom: true,
    miniChartInResponse: isOffered('miniChartInResponse'),
    aiSummaryInResponse: isOffered('aiSummaryInResponse'),
  },
} as const;
