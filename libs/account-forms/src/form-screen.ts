import type { LoadingStateService } from '@wv/core/data-access';
import type { CreateField, FormAnswers, FormCurrency, FormDescription, FormType } from '@wv/dynamic-forms';
import type { Observable } from 'rxjs';
import type { FormSkeletonSize } from './account-management-skeleton-loader';

/** What one screen adds to the template that all forms of accounts and profiles share. */
export interface FormScreen {
  /** The key of its heading. */
  title?: string;
  /** Only needed if something depends on it: the look of the form, or a warning that it can't be undone. */
  formType?: FormType;
  /** The one that it is about. */
  account?: number;
  /** Of its amounts. */
  currency?: FormCurrency;
  /** Its own way from the gateway's elements to fields. */
  createField?: CreateField;
  skeleton: FormSkeletonSize;
  /** Only answers that differ from those that the form came with can be sent. */
  shouldBeChanged?: boolean;
  /** The gateway keeps all answers, and fills the form in with them: another device may have changed some meanwhile. */
  isRecord?: boolean;
  /** The screen's own service: its flags say what is in progress. */
  api: LoadingStateService;
  load(): Observable<FormDescription>;
  submit(answers: FormAnswers): Observable<unknown>;
  /** The gateway ends the session when it has saved the answers. */
  endsSession?: boolean;

  /** The key of the message after a success. */
  success: string;
  /** For the placeholders of that text. */
  successParameters?(answers: FormAnswers): Record<string, unknown>;
  /** Brings the rest of the application up to date. It also runs when the client has left the screen meanwhile. */
  saved?(answers: FormAnswers): unknown;
  /** Leaves the screen after a success. Without it, the panel goes back to its first page. */
  leave?(): unknown;

  /** The key of the text for a refusal that names no field. A function also says why the form could not be loaded. */
  failure: string | ((error: unknown) => string);
  /** The key of the text after a lost answer, when the change may have been made. Without it, a failure is certain. */
  unclear?: string;
  /** For the placeholders of that text. */
  failureParameters?(): Record<string, unknown>;
  /** Leaves the screen when its form could not be loaded. Without it, the screen offers another try. */
  giveUp?(error: unknown): unknown;
  /** Handles a failure in the screen's own way, and returns whether it did. */
  handleError?(error: unknown): boolean;
}
