import { Service, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import type { AbstractControl } from '@angular/forms';
import { injectAuthService } from '@wv/tokens/auth';

/** What a client has written and not sent, by form. It outlives their session, but nobody else gets to see it. */
@Service()
class Drafts {
  private readonly client = injectAuthService().clientId;
  private author: string | null = null;
  private written = new Map<string, unknown>();

  ofClient(): Map<string, unknown> {
    const client = this.client();
    if (client !== this.author) this.written = new Map();
    this.author = client;
    return this.written;
  }
}

interface Draft {
  keep(): void;
  forget(): void;
  /** Whether somebody else is signed in by now, who should not hear what became of it. */
  isOfAnother(): boolean;
}

/** Fills the form with what the client wrote before its page closed or the session ended. Needs an injection context. */
export function keepDraft(name: string, form: AbstractControl): Draft {
  const { clientId } = injectAuthService();
  const author = clientId();
  const drafts = inject(Drafts).ofClient();
  const draft = drafts.get(name);
  if (draft) form.patchValue(draft);
  const keep = () => void drafts.set(name, form.value);
  form.valueChanges.pipe(takeUntilDestroyed()).subscribe(keep);
  return {
    keep,
    forget: () => void drafts.delete(name),
    isOfAnother: () => clientId() !== null && clientId() !== author,
  };
}
