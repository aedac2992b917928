import { Service, inject } from '@angular/core';
import { API } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import * as z from 'zod/mini';

/** Tells the broker's support which account a client works with. */
@Service()
export class LivechatSessionApiService {
  private readonly gateway = inject(Gateway);

  startSession() {
    return this.gateway.post(API.clientSupport.session, z.unknown(), { body: {} });
  }

  stopSession() {
    return this.gateway.delete(API.clientSupport.session, z.unknown());
  }
}
