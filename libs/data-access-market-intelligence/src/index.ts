export * from './news-api.service';
export * from './news-item';
export type { AgencyArticle, AnalysisPost, NewsSummary } from './news-schemas';
export * from './news-symbols.service';
export * from './news.facade';
