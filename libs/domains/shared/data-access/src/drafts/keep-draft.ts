import { DestroyRef, afterNextRender, inject } from '@angular/core';
import { type AbstractControl, FormGroup } from '@angular/forms';
import { injectAuthService } from '@wv/tokens/auth';
import { Drafts, withoutSecrets } from './drafts';

export interface Draft {
  /** What could not be sent is there when the form is opened again. */
  keep(): void;
  /** To be called before it is sent: a client who came back meanwhile would send it twice. */
  forget(): void;
  /** Whether somebody else is signed in by now, who should not hear what became of it. */
  isOfAnother(): boolean;
}

interface DraftOptions<Value> {
  /** Also when clients leave the form themselves. In the page, such a form says `data-kept`. */
  isAlwaysKept?: boolean;
  /** Adds the rows that it needs. */
  makeRoom?: (draft: Value) => void;
}

/** Also fills controls that are disabled: they may be enabled later. */
function giveBack(control: AbstractControl | undefined, draft: unknown): void {
  if (control instanceof FormGroup)
    for (const [name, each] of Object.entries(draft as object)) giveBack(control.controls[name], each);
  else {
    control?.patchValue(draft);
    control?.markAllAsDirty();
  }
}

/**
 * Fills the form with what the client had entered when their session ended. Needs an injection context.
 * @param name Of what the form is about; as a function, it may read the page's inputs.
 */
export function keepDraft<Value>(
  name: () => string,
  form: AbstractControl<Value>,
  { isAlwaysKept = false, makeRoom }: DraftOptions<Value> = {},
): Draft {
  const [drafts, { clientId }, lifetime] = [inject(Drafts), injectAuthService(), inject(DestroyRef)];
  const author = clientId();
  let isSent = false;
  const keep = () => {
    const draft: unknown = form.value;
    drafts.keep(name(), form instanceof FormGroup ? withoutSecrets(form.value) : draft, author);
  };
  afterNextRender(() => {
    const draft = drafts.take(name());
    if (draft === undefined) return;
    makeRoom?.(draft as Value);
    giveBack(form, draft);
    form.markAsDirty();
  });
  lifetime.onDestroy(() => {
    const isRefused = !(form instanceof FormGroup) && form.invalid; // a file that can't be sent is chosen anew
    if (form.dirty && !isSent && !isRefused && (isAlwaysKept || clientId() !== author)) keep();
  });
  return {
    keep: () => {
      isSent = false;
      if (lifetime.destroyed) keep();
    },
    forget: () => (isSent = true),
    isOfAnother: () => clientId() !== null && clientId() !== author,
  };
}
