import { type SocialCompetition, CompetitionListAdditionalStatus as Status } from '@wv/social-trading/core/competitions';

/**
 * "out": the client is disqualified. "over": a competition has ended in which they have traded. "alone": nobody was free for a
 * duel. "duel": one has begun, and they haven't traded in it yet.
 */
export interface CompetitionNews {
  readonly kind: 'alone' | 'duel' | 'out' | 'over';
  readonly competition: SocialCompetition;
}

const isIn = ({ _additional: own }: SocialCompetition): boolean => own?.status === Status.Joined;

/** What has become of the client's competitions between two readings, however we have come to know of it. */
export function newsBetween(before: readonly SocialCompetition[], now: readonly SocialCompetition[]): readonly CompetitionNews[] {
  const known = new Map(before.map((each) => [each.id, each]));
  const duels = now.filter((each) => each.isDuel && isIn(each) && !known.has(each.id));
  return [
    ...duels
      .filter(({ status, _additional: own }) => status === 'inProgress' && !own?.hasTradingActivity)
      .map((competition) => ({ kind: 'duel', competition }) as const),
    ...now.flatMap((competition): readonly CompetitionNews[] => {
      const [was, own] = [known.get(competition.id), competition._additional];
      if (was?._additional?.queue && !own?.queue && !duels.length) return [{ kind: 'alone', competition }];
      if (!was || !isIn(was) || was.status === 'ended') return [];
      if (own?.status === Status.Kicked) return [{ kind: 'out', competition }];
      return competition.status === 'ended' && own?.hasTradingActivity ? [{ kind: 'over', competition }] : [];
    }),
  ];
}
