import type { SocialCompetition } from './competition';

/** In session storage: in which competition the client waits for an opponent, and until when. */
const SEARCH = 'duel-search';

/** Not every gateway says who waits, so the page remembers it, also over a reload. */
export const noteSearch = (id: string, until: string): void => sessionStorage.setItem(SEARCH, `${id} ${until}`);
export const forgetSearch = (): void => sessionStorage.removeItem(SEARCH);

/** Marks the competition in which the client waits, until the gateway says so itself, a duel has begun or their time is over. */
export function markSearch(competitions: readonly SocialCompetition[], now: number): readonly SocialCompetition[] {
  const [id, expiresAt = ''] = sessionStorage.getItem(SEARCH)?.split(' ') ?? [];
  if (!id) return competitions;
  const isKnown = competitions.some(
    ({ isDuel, isParticipating, status, _additional: own }) =>
      !!own?.queue || (isDuel && isParticipating && status === 'inProgress'),
  );
  if (isKnown || !(Date.parse(expiresAt) > now)) {
    forgetSearch();
    return competitions;
  }
  const queue = { expiresAt, isAssumed: true };
  return competitions.map((each) => (each.id === id ? { ...each, _additional: { ...each._additional, queue } } : each));
}
