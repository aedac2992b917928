import { Service, inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { Preferences, isPhoneShell } from '@wv/core/util';
import { type Observable, catchError, defer, of, timeout } from 'rxjs';
import * as z from 'zod/mini';
import { APPSFLYER_PREFERENCES_KEY, AppsflyerService } from './appsflyer.service';
import { mapConversionDataToVzHeaders, readConversionData } from './conversion-data';

/** In ms: a registration waits no longer for it. */
const LONGEST_READING = 500;

const storedSchema = z.record(z.string(), z.unknown());

/** Who referred the owner of a phone, as headers of their registration. The link is remembered until a newer one comes. */
@Service()
export class ConversionDataHeadersService {
  private readonly latest = inject(AppsflyerService).conversionData;
  private readonly logger = inject(Logger);

  /** One record; it is empty in a browser. */
  readonly data$: Observable<Record<string, string>> = isPhoneShell()
    ? defer(() => this.read()).pipe(
        timeout(LONGEST_READING),
        catchError((error) => {
          this.logger.warn('[ONBOARDING] reading who referred the client', error);
          return of({});
        }),
      )
    : of({});

  initialize(): void {
    this.data$.subscribe();
  }

  private async read(): Promise<Record<string, string>> {
    const latest = this.latest();
    if (latest) return mapConversionDataToVzHeaders(latest);
    const stored = await Preferences.get(APPSFLYER_PREFERENCES_KEY);
    return mapConversionDataToVzHeaders(readConversionData(z.parse(storedSchema, JSON.parse(stored ?? '{}'))));
  }
}
