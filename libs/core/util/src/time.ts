import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { QkDateFactory } from '@qk/libraries';
import { isValid } from 'date-fns';
import { timer } from 'rxjs';

export const delay = (ms = 0): Promise<void> => new Promise((resolve) => setTimeout(resolve, ms));

/** Reads the clock time of a date as a time in the given zone and answers that instant. */
export function convertToUserTimezone(date: Date | string | null | undefined, zone = 'UTC'): Date | undefined {
  const instant = date ? QkDateFactory.buildUtcFromZonedDate(date, zone) : undefined;
  return isValid(instant) ? instant : undefined;
}

/** Calls back one second into every minute until the caller is destroyed. Needs an injection context. */
export function emitAtStartOfMinute(callback: () => void): void {
  const now = QkDateFactory.getDate();
  const nextMinute = 60_000 - now.getSeconds() * 1000 - now.getMilliseconds();
  timer(nextMinute + 1000, 60_000)
    .pipe(takeUntilDestroyed(inject(DestroyRef)))
    .subscribe(callback);
}
