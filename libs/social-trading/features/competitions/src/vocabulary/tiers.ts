import type { CompetitionTier, SocialCompetition } from '@wv/social-trading/core/competitions';

/** Statuses stand in the order of their first tier. */
export function byStatus(tiers?: readonly CompetitionTier[]): ReadonlyMap<string, readonly CompetitionTier[]> | undefined {
  const groups = new Map<string, CompetitionTier[]>();
  for (const tier of tiers ?? []) groups.set(tier.status, [...(groups.get(tier.status) ?? []), tier]);
  return tiers && groups;
}

/** The first tier that the client has joined, with its competition. */
export function joinedTierOf(competitions: readonly Pick<SocialCompetition, 'title' | 'tiers'>[]) {
  for (const { title, tiers = [] } of competitions) {
    const joined = tiers.find(({ joinedAccountLogin }) => joinedAccountLogin !== null);
    if (joined) return { tier: joined.title, title, account: joined.joinedAccountLogin, status: joined.status };
  }
  return null;
}

export const markHallOfFame = <Row extends { readonly userId?: string }>(rows: readonly Row[], champions: ReadonlySet<string>) =>
  rows.map((row) => ({ ...row, isInHallOfFame: !!row.userId && champions.has(row.userId) }));
