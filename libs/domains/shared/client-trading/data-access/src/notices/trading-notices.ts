import { HttpErrorResponse } from '@angular/common/http';
import { InjectionToken, Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';

/** The part of the toast controller that trading needs. */
export interface ToastController {
  success(toast: { content: string }): void;
  warning(toast: { content: string }): void;
  error(toast: { content: string }): void;
  genericError(): void;
}
export const TRADING_TOASTS = new InjectionToken<ToastController>('TRADING_TOASTS');

/** The reason that the gateway's refusal names; nothing for every other failure. */
export const refusalType = (error: unknown): string | undefined =>
  error instanceof HttpErrorResponse ? (error.error as { type?: string } | null)?.type : undefined;

/** Tells the client how things went, in the language of the page. */
@Service()
export class TradingNotices {
  private readonly toasts = inject(TRADING_TOASTS);
  private readonly texts = inject(TranslocoService);

  tell(kind: 'success' | 'warning' | 'error', key: string, params: Record<string, string> = {}): void {
    this.toasts[kind]({ content: this.texts.translate(key, params) });
  }

  tellGenericError(): void {
    this.toasts.genericError();
  }
}
