import { Service, inject, signal } from '@angular/core';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { type ExternalFieldError, toExternalErrors } from '@wv/dynamic-forms';
import { ErrorType } from './error-type';

export type ExternalInputError = ExternalFieldError;

/** Shows a screen's client why the gateway refused: on the fields that it names, else as a toast. Each screen provides its own. */
@Service({ autoProvided: false })
export class ErrorHandlingService {
  private readonly notices = inject(NotificationController);
  private readonly errors = signal<ExternalInputError[] | undefined>(undefined);

  /** For the form of the screen. */
  readonly externalErrors = this.errors.asReadonly();

  /**
   * @param body What the gateway answered; nothing after a lost connection.
   * @param fallbackKey The text for a refusal that names no field. Without one, the screen tells the client itself.
   */
  handleExternalErrors(body: unknown, fallbackKey?: string, parameters?: Record<string, unknown>): void {
    const { type, reason } = (body ?? {}) as { type?: unknown; reason?: unknown };
    if (type === ErrorType.BadUserInput) {
      this.errors.set(this.getBadUserInput(reason));
      if (this.errors()) return;
    }
    if (fallbackKey) this.notices.warning({ text: fallbackKey, params: parameters });
  }

  getBadUserInput(reason: unknown): ExternalInputError[] | undefined {
    const errors = toExternalErrors(reason);
    return errors.length ? errors : undefined;
  }
}
