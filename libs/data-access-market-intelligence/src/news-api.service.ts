import { Service, inject } from '@angular/core';
import { IsoLanguageCode, type LanguageCode } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import {
  agencyArticleSchema,
  agencyPageSchema,
  analysisPageSchema,
  analysisPostSchema,
  newsSummariesSchema,
} from './news-schemas';

const base = '/pubapi/market-intelligence/v1/news';
const NEWS_API = {
  reutersNews: `${base}/articles`,
  reutersNewsPost: `${base}/articles/:id`,
  reutersNewsPostAISummary: `${base}/articles/:id/translations/summaries`,
  wvNews: `${base}/technical`,
  wvNewsPost: `${base}/technical/posts/:id`,
  wvNewsPostAISummary: `${base}/technical/:id/translations/summaries`,
};

const PAGE_SIZE = 10;
/** How far back every list reaches: 28 days. */
const PERIOD = '672h';

export interface NewsPageOptions {
  /** From 1. */
  pageNumber?: number;
  limit?: number;
  language?: LanguageCode;
  category?: string;
}

const isoOf = (language: LanguageCode | undefined) => IsoLanguageCode[language || 'en'];
const pageQuery = ({ pageNumber = 1, limit = PAGE_SIZE, language }: NewsPageOptions) => ({
  offset: (pageNumber - 1) * limit,
  limit,
  language: isoOf(language),
  period: PERIOD,
});
const tagOf = (operation: string) => `[MI] error in ${operation}:`;

/** The market news at the gateway: articles of the news agency and analyses of the broker's own writers. */
@Service()
export class NewsApiService {
  private readonly gateway = inject(Gateway);

  getReutersNews({ category, tag, ...page }: NewsPageOptions & { tag?: string } = {}) {
    const query = { ...pageQuery(page), ...(category && { category }), ...(tag && { tag }) };
    return this.gateway.get(NEWS_API.reutersNews, agencyPageSchema, { tag: tagOf('getReutersNews'), query });
  }

  getReutersNewsPost(id: string, language: LanguageCode = 'en') {
    const call = { tag: tagOf('getReutersNewsPost'), params: { id }, query: { language: isoOf(language) } };
    return this.gateway.get(NEWS_API.reutersNewsPost, agencyArticleSchema, call);
  }

  getWVNews({ category, symbol, ...page }: NewsPageOptions & { symbol?: string }) {
    const query = { ...pageQuery(page), ...(symbol && { instrument: symbol }) };
    const call = { tag: tagOf('getWVNews'), query };
    return category
      ? this.gateway.get(`${NEWS_API.wvNews}/:category`, analysisPageSchema, { ...call, params: { category } })
      : this.gateway.get(NEWS_API.wvNews, analysisPageSchema, call);
  }

  /** The language goes out in the product's own code. */
  getWVNewsPost(id: string, language: LanguageCode = 'en') {
    const call = { tag: tagOf('getWVNewsPost'), params: { id }, query: { language } };
    return this.gateway.get(NEWS_API.wvNewsPost, analysisPostSchema, call);
  }

  getReutersNewsPostAISummary(id: string) {
    const call = { unwrap: true, tag: tagOf('getReutersNewsPostAISummary'), params: { id } };
    return this.gateway.get(NEWS_API.reutersNewsPostAISummary, newsSummariesSchema, call);
  }

  getWVNewsPostAISummary(id: string) {
    const call = { unwrap: true, tag: tagOf('getWVNewsPostAISummary'), params: { id } };
    return this.gateway.get(NEWS_API.wvNewsPostAISummary, newsSummariesSchema, call);
  }
}
