export const Tier = { Bronze: 'Bronze', Silver: 'Silver', Gold: 'Gold', Platinum: 'Platinum', Elite: 'Elite' } as const;
export type Tier = (typeof Tier)[keyof typeof Tier];

/** From the lowest to the highest. */
export const LP_ORDERED_TIERS: readonly Tier[] = [Tier.Bronze, Tier.Silver, Tier.Gold, Tier.Platinum, Tier.Elite];

export const TIER_TRANSLATION_KEY: Readonly<Record<Tier, string>> = {
  Bronze: 'velto_home_currentStatus_bronze',
  Silver: 'velto_home_currentStatus_silver',
  Gold: 'velto_home_currentStatus_gold',
  Platinum: 'velto_home_currentStatus_platinum',
  Elite: 'velto_home_currentStatus_elite',
};

export const isTier = (name: string): name is Tier => name in Tier;

/** The key of a tier's name, or the gateway's own word for one that this application doesn't know yet. */
export const textOfTier = (name: string): string => (isTier(name) ? TIER_TRANSLATION_KEY[name] : name);

/** What coins are worth is written in this currency. */
export const LP_BASE_CURRENCY = 'USD';

/** In that currency: what clients also have to deposit for the highest tiers. */
export const DEPOSITS_FOR_TIERS: Partial<Record<string, number>> = { Platinum: 50_000, Elite: 100_000 };
