import type { SocialCompetition } from './competition';

/** In local storage: in which competition the client waits for an opponent, until when, and which duel was their last before. */
const SEARCH = 'duel-search';

/** The id of the client's latest duel; empty if there was none. */
export const lastDuelOf = (competitions: readonly SocialCompetition[]): string =>
  competitions
    .filter(({ isDuel, isParticipating }) => isDuel && isParticipating)
    .reduce((last, duel) => (duel.startsAt > last.startsAt ? duel : last), { id: '', startsAt: '' }).id;

/** Not every gateway says who waits, so the device remembers it, for all tabs. */
export const noteSearch = (id: string, until: string, lastDuel: string): void =>
  localStorage.setItem(SEARCH, `${id} ${until} ${lastDuel}`);
export const forgetSearch = (): void => localStorage.removeItem(SEARCH);

/** Marks the competition in which the client waits, until the gateway says so itself, a duel has begun or their time is over. */
export function markSearch(competitions: readonly SocialCompetition[], now: number): readonly SocialCompetition[] {
  const [id, expiresAt = '', lastDuel] = localStorage.getItem(SEARCH)?.split(' ') ?? [];
  if (!id) return competitions;
  const isKnown = competitions.some(({ _additional: own }) => own?.queue) || lastDuelOf(competitions) !== lastDuel;
  if (isKnown || !(Date.parse(expiresAt) > now)) {
    forgetSearch();
    return competitions;
  }
  const queue = { expiresAt, isAssumed: true };
  return competitions.map((each) => (each.id === id ? { ...each, _additional: { ...each._additional, queue } } : each));
}
