import { HttpErrorResponse } from '@angular/common/http';
import { injectTellEnd } from '@wv/domains/shared/ui-features/notification';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { injectExplain } from '@wv/social-trading/core/shell';
import type { EntryEnd } from './entries';
import type { Way } from './way';

/** What the gateway says when it refuses an entry, by its own word. */
const REFUSALS: Readonly<Record<string, string>> = {
  AlreadyJoined: 'join_refused_joined',
  CompetitionEnded: 'join_refused_ended',
  CompetitionFull: 'join_refused_full',
  ForbiddenAction: 'join_refused_forbidden',
  NotEnoughFundsInWallet: 'join_refused_funds',
  RebuyNotPossible: 'join_refused_rebuy',
};

const ENDS = {
  done: 'join_done',
  refused: 'join_refused',
  already: 'join_done',
  outdated: 'join_outdated',
  unread: 'join_unread',
  unknown: 'join_unknown',
  expired: 'join_expired',
  over: 'join_refused_ended',
  full: 'join_refused_full',
} as const;

const wordOf = (error: unknown): string =>
  error instanceof HttpErrorResponse ? String(error.error?.payload?.message ?? error.error?.message ?? '') : '';

/** Makes a function that tells the client how their way into a competition ended, or that to somebody's trades. */
export function injectTellEntry() {
  const [tellEnd, explain] = [injectTellEnd(ENDS), injectExplain()];
  return async (way: Way | 'reveal', end: EntryEnd['end'], { title }: SocialCompetition, error?: unknown): Promise<void> => {
    const refusal = end === 'refused' ? REFUSALS[wordOf(error)] : undefined;
    if (end === 'refused' && !refusal && (await explain(error))) return;
    // Clients who look for an opponent aren't in yet, whichever tab has paid.
    const isDoneInItsWay = end === 'done' || (end === 'already' && way === 'match');
    const unclear = end === 'unknown' && way === 'reveal' ? 'join_unknown_reveal' : undefined;
    tellEnd(end, { title }, isDoneInItsWay ? `join_done_${way}` : (unclear ?? refusal));
  };
}
