import { inject } from '@angular/core';
import { KnownDialogs } from '@wv/social-trading/core/shell';
import { answerEvents } from '@wv/social-trading/core/start';
import { copyTradingDialogs } from './copy-trading.dialogs';

/** For the start of the application that carries this library. */
export function answerCopyEvents(): void {
  inject(KnownDialogs).add(copyTradingDialogs);
  answerEvents('copy trading', async () => (await import('./vocabulary')).vocabulary);
}
