import { Service, inject } from '@angular/core';
import { API, LANGUAGES, type LanguageCode } from '@wv/core/config';
import { Gateway } from '@wv/core/data-access';
import type { Observable } from 'rxjs';
import * as z from 'zod/mini';

/** Tells the broker in which language to write to the client. */
@Service()
export class PreferredLanguageService {
  private readonly gateway = inject(Gateway);

  changePreferredLanguage(code: LanguageCode): Observable<unknown> {
    const preferredLanguage = LANGUAGES.find((language) => language.code === code)?.iso;
    const call = { tag: 'Error changing preferred language', changes: { preferredLanguage } };
    return this.gateway.put(API.users.preferredLanguage, z.unknown(), call);
  }
}
