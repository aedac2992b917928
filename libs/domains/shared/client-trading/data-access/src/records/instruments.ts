import { momentSchema, schemaWithFallback } from '@wv/core/util';
import { fast } from '@wv/domains/shared/client-trading/util';
import * as z from 'zod/mini';
import {
  AssetClassEnum,
  CommissionMode,
  DAY_NAMES,
  ProfitCalculationMode,
  SymbolDay,
  SymbolSwapType,
  TradeMode,
  VisibilityStatus,
} from './enumerations';

/** Hours, minutes and seconds on the server's clock. */
export const SessionSchema = z.object({ openTime: z.string(), closeTime: z.string() });

export const WeekScheduleSchema = z.array(
  z.object({
    day: z.enum(DAY_NAMES),
    sessions: z.object({ quotes: z.array(SessionSchema), trading: z.array(SessionSchema) }),
  }),
);

export const SymbolHolidaySchema = z.object({ fromDate: z.string(), toDate: z.string(), description: z.string() });

/** An instrument as it is sent. The list is long, so what is missing is filled in after this check. */
const sentInstrument = fast(
  z.object({
    symbolName: z.string(),
    baseSymbolName: z.optional(z.string()),
    baseCurrency: z.string(),
    marginCurrency: z.string(),
    profitCurrency: z.string(),
    symbolId: z.number(),
    symbolDisplayName: z.optional(z.string()),
    description: z.optional(z.string()),
    noOfDecimals: z.number(),
    hedgedMarginDiscount: z.number(),
    contractSize: z.number(),
    stopLevel: z.number(),
    sessions: WeekScheduleSchema,
    holidays: z.array(SymbolHolidaySchema),
    tradeMode: z.enum(TradeMode),
    /** In lots, like the other two. */
    minVolume: z.number(),
    maxVolume: z.number(),
    volumeStep: z.number(),
    priority: z.optional(z.number()),
    country: z.optional(z.string()),
    countryName: z.optional(z.string()),
    sector: z.optional(z.string()),
    sectorName: z.optional(z.string()),
    profitCalculationMode: z.union([z.number(), z.enum(ProfitCalculationMode)]),
    classification: z.object({
      assetClass: z.enum(AssetClassEnum),
      assetClassName: z.optional(z.string()),
      categories: z.optional(z.array(z.string())),
    }),
    iconURL: z.optional(z.string()),
    iconDarkURL: z.optional(z.string()),
    symbolUnit: z.string(),
    isExpiryContract: z.optional(z.boolean()),
    visibilityStatus: z.optional(z.enum(VisibilityStatus)),
    commissions: z.optional(
      z.array(
        z.object({
          start: z.number(),
          end: z.number(),
          commissionMode: z.enum(CommissionMode),
          minimal: z.number(),
          commission: z.number(),
        }),
      ),
    ),
  }),
);

export const SymbolSchema = z.pipe(
  sentInstrument,
  z.transform((sent: z.output<typeof sentInstrument>) => ({
    ...sent,
    symbolDisplayName: sent.symbolDisplayName || sent.symbolName,
    sector: sent.sector ?? '',
    sectorName: sent.sectorName ?? '',
    profitCalculationMode:
      typeof sent.profitCalculationMode === 'number' ? ProfitCalculationMode.Forex : sent.profitCalculationMode,
    visibilityStatus: sent.visibilityStatus ?? VisibilityStatus.INTERNAL,
  })),
);
export type Instrument = z.output<typeof SymbolSchema>;

/** Some gateways send its number. */
const weekday = z.union([
  z.enum(DAY_NAMES),
  z.pipe(
    z.enum(['0', '1', '2', '3', '4', '5', '6']),
    z.transform((number) => SymbolDay[number]),
  ),
]);

export const SymbolExtrasResponseSchema = z.object({
  data: z.array(
    z.object({
      symbol: z.string(),
      expirationDate: z.optional(momentSchema),
      openDate: z.optional(z.string()),
      fairValueAdjustments: z.optional(
        z.array(
          z.object({
            day: weekday,
            fairValueAdjustmentShort: z.number(),
            fairValueAdjustmentLong: z.number(),
            fairValueAdjustmentUnits: z.string(),
          }),
        ),
      ),
      leverageLimits: z.array(
        z.object({ leverage: z.number(), start: z.number(), end: z.optional(z.number()), unit: z.string() }),
      ),
      swapLong: z.number(),
      swapShort: z.number(),
      swaps: z.optional(z.array(z.object({ day: weekday, swapLong: z.number(), swapShort: z.number() }))),
      spreadMin: z.number(),
      tickSize: z.number(),
      minPriceFluctuation: z.number(),
      isin: z.string(),
      /** Null for one that is newer than this application: the margin is still known then. */
      swapType: schemaWithFallback(z.nullish(z.enum(SymbolSwapType)), null),
      isSwapFree: z.optional(z.boolean()),
      swapFree: z.optional(z.object({ adminCharge: z.number(), gracePeriod: z.number() })),
    }),
  ),
});
export type InstrumentExtras = z.output<typeof SymbolExtrasResponseSchema>['data'][number];

export const BidAskSchema = z.object({ bid: z.number(), ask: z.number() });
export type BidAsk = z.output<typeof BidAskSchema>;

export const SymbolsLastTickSchema = z.object({
  symbol: z.string(),
  bidAsk: z.optional(BidAskSchema),
  tickTime: z.optional(z.string()),
  previousClose: z.optional(z.number()),
});
export const SymbolsLastTickResponseSchema = z.object({ data: z.array(SymbolsLastTickSchema) });
