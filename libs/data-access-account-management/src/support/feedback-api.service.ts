import { Service, inject } from '@angular/core';
import { AuthStore } from '@members-area/auth';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

/** Tells the broker what clients think of the product. */
@Service()
export class FeedbackApiService {
  private readonly gateway = inject(Gateway);
  private readonly idToken = inject(AuthStore).idToken;

  sendFeedback(comment: string, rating?: number): Observable<unknown> {
    const token = this.idToken();
    return this.gateway.post(API.clientSupport.rating, z.unknown(), {
      tag: '[CORE] Failed to send feedback',
      headers: token ? { 'vz-token': token } : {},
      body: { comment, rating },
    });
  }
}
