import { readableListSchema, dateTimeSchema } from '@wv/core/util';
import * as z from 'zod/mini';

export const WVCTransactionType = {
  EarnedTrading: 'EARNED_TRADING',
  EarnedNonTrading: 'EARNED_NON_TRADING',
  Redeemed: 'REDEEMED',
  Expired: 'EXPIRED',
  AddedByAdmin: 'WVC_ADDED_BY_ADMIN',
  RemovedByAdmin: 'WVC_REMOVED_BY_ADMIN',
  WvcAddedByExternalRequest: 'WVC_ADDED_BY_EXTERNAL_REQUEST',
} as const;
export type WVCTransactionType = (typeof WVCTransactionType)[keyof typeof WVCTransactionType];

/** Which formula the coins of a trade were counted with. */
export const WVCCalculationType = { Forex: 'FOREX', NonForex: 'NON_FOREX' } as const;
export const WVCRedemptionType = { Cash: 'CASH', Credit: 'CREDIT', Marketplace: 'MARKETPLACE' } as const;

const awardSchema = z.object({
  /** What all the client's coins together are worth. */
  amount: z.number(),
  eligibleAccountIds: z.array(z.number()),
});

const dailyStatisticSchema = z.object({
  date: z.string(),
  earnedCoins: z.number(),
  expiredCoins: z.number(),
  redeemedCoins: z.number(),
});

const tierSchema = z.object({
  id: z.string(),
  isVip: z.boolean(),
  maxTradingVolume: z.optional(z.number()),
  minTradingVolume: z.number(),
  name: z.string(),
});

const transactionSchema = z.object({
  calculationDetails: z.optional(z.string()),
  calculationType: z.optional(z.enum(WVCCalculationType)),
  formulaVersion: z.optional(z.number()),
  id: z.string(),
  redeemedAmountInUSD: z.optional(z.number()),
  redemptionDescription: z.optional(z.string()),
  redemptionType: z.optional(z.enum(WVCRedemptionType)),
  symbolName: z.optional(z.string()),
  ticketId: z.optional(z.number()),
  totalWVCs: z.number(),
  tradingAccountId: z.optional(z.number()),
  transactionDateTime: dateTimeSchema,
  type: z.string(),
  sourceSystem: z.optional(z.string()),
});

const informationSchema = z.object({
  awards: z.object({
    cash: awardSchema,
    credit: awardSchema,
    marketplace: z.extend(awardSchema, {
      redeemed: z.array(z.string()),
      benefitRequests: z.optional(z.array(z.object({ rewardName: z.string(), blockedUntil: z.optional(z.string()) }))),
    }),
    remainingDailyWVCForRedemption: z.number(),
  }),
  coinStatistics: z.object({ daily: z.array(dailyStatisticSchema) }),
  configuration: z.object({ minimumCoinAmountForRedemption: z.number(), maximumWVCForRedemptionPerDay: z.number() }),
  loyaltyStatus: z.object({
    availableCoins: z.number(),
    tier: z.string(),
    totalCoins: z.number(),
    totalExpiredCoins: z.number(),
    totalRedeemedCoins: z.number(),
    totalTradingVolume: z.number(),
  }),
  tiers: z.array(tierSchema),
  /** The latest, as a preview. */
  transactions: readableListSchema(transactionSchema),
});

export const LoyaltyInformationResponseSchema = z
  .object({ data: z.optional(informationSchema) })
  .check(z.describe('LoyaltyInformationResponseSchema'));

export const CoinStatisticsResponseSchema = z
  .object({ daily: z.array(dailyStatisticSchema) })
  .check(z.describe('CoinStatisticsResponseSchema'));

/** An entry of the full history. */
export const ClientTransactionSchema = z.extend(transactionSchema, {
  adminComment: z.optional(z.string()),
  /** What the client had after it. */
  balance: z.number(),
  typeDescription: z.string(),
});

export const transactionsMetadataSchema = z.object({
  pagination: z.object({ pageNumber: z.number(), pageSize: z.number(), totalEntities: z.number() }),
});

export type LoyaltyInformation = z.output<typeof informationSchema>;
export type LoyaltyTier = z.output<typeof tierSchema>;
export type DailyCoinStatistic = z.output<typeof dailyStatisticSchema>;
export type ClientTransaction = z.output<typeof ClientTransactionSchema>;
