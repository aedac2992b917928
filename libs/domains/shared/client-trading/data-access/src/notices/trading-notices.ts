import { Service, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { Logger, NotSentError } from '@wv/core/data-access';
import { refusalTypeOf } from '@wv/domains/shared/data-access';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';

export interface Notice {
  kind: 'success' | 'warning' | 'error';
  /** The translation key. */
  text: string;
  params?: Record<string, unknown>;
  /** The client has to see it: it stays until it is closed, or another notice comes. */
  isLasting?: boolean;
}

/** Tells the client how things went, in the language of the page. */
@Service()
export class TradingNotices {
  private readonly toasts = inject(NotificationController);
  private readonly texts = inject(TranslocoService);
  private readonly logger = inject(Logger);

  tell({ kind, text, params, isLasting }: Notice): void {
    this.toasts[kind]({ content: this.texts.translate(text, params), ...(isLasting && { options: { persist: true } }) });
  }

  tellGenericError(): void {
    this.toasts.genericError();
  }

  /** For requests that log nothing themselves. A refusal that is expected has words of its own; all else is logged. */
  explain(error: unknown, tag: string, expected: Readonly<Record<string, Notice>>): void {
    if (error instanceof NotSentError) return;
    const notice = Object.entries(expected).find(([type]) => type === refusalTypeOf(error))?.[1];
    if (notice) return this.tell(notice);
    if (!(error as { handled?: boolean }).handled) this.logger.error(tag, error);
    this.tellGenericError();
  }
}
