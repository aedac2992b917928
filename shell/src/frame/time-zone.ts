import { type Signal, inject, linkedSignal } from '@angular/core';
import { Today } from '@wv/domains/shared/ui';
import { UnsentService } from '@wv/domains/shared/ui-features/sidebar';

const readTimeZone = (): string => Intl.DateTimeFormat().resolvedOptions().timeZone;

/**
 * The zone by which the page writes its times. A client who has travelled with an open page gets another one as soon as the page can
 * be drawn anew without losing anything.
 */
export function injectTimeZone(): Signal<string> {
  const unsent = inject(UnsentService);
  return linkedSignal<number, string>({
    source: inject(Today).now,
    computation: (_, last) => {
      const zone = readTimeZone();
      return last && last.value !== zone && unsent.isIn(document, true) ? last.value : zone;
    },
  });
}
