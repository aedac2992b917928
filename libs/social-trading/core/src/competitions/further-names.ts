// Offered to applications that are built elsewhere; no page here needs these.
import type * as z from 'zod/mini';
import type { CompetitionAvatarSchema } from './competition';

export type CompetitionAvatar = z.output<typeof CompetitionAvatarSchema>;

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
  background: TierBackground = { bgImage: '', startsAt: '', endsAt: '', title: '' },
  { startsAt, endsAt, title, useCustomTitle }: Tier,
): TierBackground => Object.assign(background, { startsAt, endsAt, title, useCustomTitle });

/** What a competition may ask of those who join. */
export const CompetitionRequirementKey = {
  KYC_STATUS: 'kycStatus',
  EQUITY: 'equity',
  IS_PROVIDER: 'isProvider',
  IS_INVESTOR: 'isInvestor',
  DEPOSIT: 'deposit',
  IS_COUNTRY_ENABLED: 'isCountryEnabled',
  IS_SYMBOL_ENABLED: 'isSymbolEnabled',
  IS_ACCOUNT_TYPE_ENABLED: 'isAccountTypeEnabled',
  IS_AFFILIATE_COMPETITION: 'isAffiliateEnabled',
  IS_AFFILIATE_TNCRE_ENABLED: 'isAffiliateTNCREnabledEnabled',
  DEMO_LIMIT: 'demoLimit',
  SUM_EQUITY: 'sumEquity',
  WEEKLY_DEMO_LIMIT: 'weeklyDemoLimit',
} as const;
