interface Tier {
  startsAt: string;
  endsAt: string;
  title: string;
  useCustomTitle?: boolean;
}

export interface TierBackground extends Tier {
  bgImage: string;
}

/** Fills the given record, or a new one, from a tier. */
export const toTierBackground = (
  background: TierBackground | null | undefined,
  { startsAt, endsAt, title, useCustomTitle }: Tier,
): TierBackground => Object.assign(background ?? { bgImage: '' }, { startsAt, endsAt, title, useCustomTitle });
