import { afterEveryRender } from '@angular/core';
import { type AbstractControl, FormGroup } from '@angular/forms';
import { type Draft, type DraftSource, injectDraft } from './draft';
import { isSecret } from './secrets';

interface DraftOptions<Value> extends Pick<DraftSource<Value>, 'isAlwaysKept'> {
  /** Adds the rows that it needs. */
  makeRoom?: (draft: Value) => void;
}

const holdsFiles = ({ value }: AbstractControl) => [value].flat().some((each) => each instanceof File);

/** Only what the client has entered. The form itself fills in what is closed, but for files. */
function readEntered(control: AbstractControl): unknown {
  if (!(control instanceof FormGroup)) return control.value;
  const entered = Object.entries(control.controls).filter(
    ([name, each]) => each.dirty && !isSecret(name) && (each.enabled || holdsFiles(each)),
  );
  return Object.fromEntries(entered.map(([name, each]) => [name, readEntered(each)]));
}

function giveBack(control: AbstractControl | undefined, draft: unknown): void {
  if (control instanceof FormGroup)
    for (const [name, each] of Object.entries(draft as object)) giveBack(control.controls[name], each);
  else {
    control?.markAllAsDirty(); // what is in it
    control?.markAsDirty(); // and what it is in
    control?.patchValue(draft);
  }
}

/**
 * Keeps what clients have entered into a form while it is being sent, when their session ends and when a phone drops the page, and
 * fills the form with it when they come back. Needs an injection context.
 * @param name As a function, it may read the page's inputs.
 */
export function keepDraft<Value>(
  name: () => string,
  form: AbstractControl<Value>,
  { isAlwaysKept, makeRoom }: DraftOptions<Value> = {},
): Draft {
  const draft = injectDraft({ name, form, read: () => readEntered(form) as Value, isAlwaysKept });
  const opening = afterEveryRender(() => {
    // The gateway may still be asked for the fields.
    if (form instanceof FormGroup && !Object.keys(form.controls).length) return;
    opening.destroy();
    const entered = draft.take();
    if (entered === undefined) return;
    makeRoom?.(entered);
    giveBack(form, entered);
  });
  return draft;
}
