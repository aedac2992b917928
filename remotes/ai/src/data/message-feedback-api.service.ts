import { Service, inject } from '@angular/core';
import { Gateway } from '@wv/core/data-access';
import { readableListSchema } from '@wv/core/util';
import * as z from 'zod/mini';
import { ASSISTANT } from './ask-a-question-api.service';
import { type Rating, exchangeSchema } from './exchange';

/** The client's rating of an answer, and whether to save it. */
@Service({ autoProvided: false })
export class MessageFeedbackApiService {
  private readonly gateway = inject(Gateway);

  /** Null takes the rating back. */
  rate(id: string, rating: Rating | null) {
    const call = { unwrap: true, tag: '[AI][Feedback] rating an answer', params: { id }, changes: { rating } };
    return this.gateway.put(`${ASSISTANT}/questions/:id/rating`, exchangeSchema, call);
  }

  getBookmarks() {
    return this.gateway.get(`${ASSISTANT}/bookmarks`, readableListSchema(exchangeSchema), {
      unwrap: true,
      tag: '[AI][Feedback] loading bookmarks',
    });
  }

  setBookmark(id: string, isKept: boolean) {
    const call = { tag: '[AI][Feedback] changing a bookmark', params: { id } };
    return this.gateway[isKept ? 'put' : 'delete'](`${ASSISTANT}/bookmarks/:id`, z.unknown(), call);
  }
}
