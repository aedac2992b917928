import { commonEnvironment } from '@wv/core/config';

export const environment = {
  ...commonEnvironment,
  applicationName: 'ai',
  featureFlags: {
    regenerate: false,
    stopGeneration: false,
    bookmark: false,
    scrollToBottom: true,
    miniChartInResponse: false,
    aiSummaryInResponse: false,
  },
} as const;
