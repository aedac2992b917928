import { DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { QkDateFactory } from '@qk/libraries';
import { timer } from 'rxjs';

/** Calls back one second into every minute until the caller is destroyed. Needs an injection context. */
export function emitAtStartOfMinute(callback: () => void): void {
  const now = QkDateFactory.getDate();
  const nextMinute = 60_000 - now.getSeconds() * 1000 - now.getMilliseconds();
  timer(nextMinute + 1000, 60_000)
    .pipe(takeUntilDestroyed(inject(DestroyRef)))
    .subscribe(callback);
}
