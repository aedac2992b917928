import { clientAlias } from '@wv/core/util';
import { injectAuthService } from '@wv/tokens/auth';

/** What the gateway calls the sides of a document that have arrived. */
export type Uploads = Partial<Record<'front' | 'back', string>>;

/**
 * Notes in the entry of the browser's history what has been uploaded and not submitted, for this client alone: a phone may load the
 * page anew while its camera is open. Needs an injection context.
 */
export function injectUploadsNote(type: () => string) {
  const { clientId } = injectAuthService();
  const client = () => clientAlias(clientId() ?? '');
  const name = () => `document ${type()}`;
  return {
    read(): Uploads {
      const note = history.state?.[name()];
      return note?.client === client() ? note.uploads : {};
    },
    write(uploads: Uploads): void {
      const note = Object.keys(uploads).length ? { client: client(), uploads } : undefined;
      if (note || history.state?.[name()]) history.replaceState({ ...history.state, [name()]: note }, '');
    },
  };
}
