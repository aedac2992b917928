import { pictureAddress } from '@wv/core/util';
import type { AgencyArticle, AnalysisPost } from './news-schemas';

/** A news item as the screens see it, whichever source it comes from. */
export interface NewsItem {
  id: string;
  title: string;
  /** ISO, with its offset. */
  publishedAt: string;
  /** The base names of the instruments that it is about; there is at least one, or no list. */
  symbols?: string[];
  summarizedContent: string;
  /** Markup from outside. */
  content: string;
  /** ISO. */
  language: string;
  /** "bullish", "bearish" or "neutral". */
  sentiment?: string;
  readingTimeMins?: number;
  image?: string;
  video?: string;
}

export interface NewsListPage {
  list: NewsItem[];
  /** Over all pages. */
  totalEntities: number;
}

export function parseNewsItem(item: AgencyArticle | AnalysisPost): NewsItem {
  const { id, wpId, title, publishedAt, instruments, summarizedContent, content, sentiment, readingTimeMins, video } = item;
  const [language, picture] = 'langCode' in item ? [item.langCode, item.thumbnail] : [item.language, item.image];
  const image = pictureAddress(picture);
  return {
    id: String(wpId ?? id),
    title,
    publishedAt,
    summarizedContent: summarizedContent ?? '',
    content: content ?? '',
    language,
    ...(instruments?.length && { symbols: instruments }),
    ...(sentiment != null && { sentiment }),
    ...(readingTimeMins != null && { readingTimeMins }),
    ...(image && { image }),
    ...(video != null && { video }),
  };
}
