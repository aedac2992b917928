import type { NewsListRequest } from '@members-area/data-access-market-intelligence';

/** One choice of a news section. */
export interface NewsTab {
  key: string;
  request?: Pick<NewsListRequest, 'category' | 'showTopNews'>;
  /** Written in the reader's language, where the others are in English. */
  isLocal?: boolean;
}

const ofCategory = (key: string): NewsTab => ({ key, request: { category: key } });

export const AGENCY_TABS: readonly NewsTab[] = [
  { key: 'all' },
  { key: 'top', request: { showTopNews: true } },
  { key: 'local', isLocal: true },
  ...['forex', 'stocks', 'commodities'].map(ofCategory),
];

export const ANALYSIS_TABS: readonly NewsTab[] = [
  { key: 'latest' },
  { key: 'localAnalysis', isLocal: true },
  ...['technicalAnalysis', 'commentsAndBriefs', 'previews', 'stockMarkets', 'cryptocurrencies', 'specialReports'].map(ofCategory),
];
