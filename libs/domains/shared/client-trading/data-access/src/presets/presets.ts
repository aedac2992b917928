import * as z from 'zod/mini';

/** In units, not in lots; the form may keep more beside it. */
const symbolPreset = z.looseObject({ quantity: z.optional(z.number()) });
export type SymbolPreset = z.output<typeof symbolPreset>;

const accountPresets = z.object({
  amountType: z.optional(z.string()),
  perSymbol: z.optional(z.record(z.string(), symbolPreset)),
});
const allPresets = z.record(z.string(), accountPresets);
/** By trading account. */
export type AccountPresets = z.output<typeof allPresets>;

/** Nothing from a text that is missing or broken. */
export function parsePresets(text: string | null): AccountPresets {
  try {
    return z.parse(z.object({ perTradingAccountId: allPresets }), JSON.parse(text ?? '')).perTradingAccountId;
  } catch {
    return {};
  }
}

/** A choice made in the meantime wins over the stored one. */
export function joinPresets(stored: AccountPresets, chosen: AccountPresets): AccountPresets {
  const joined = { ...stored };
  for (const [account, presets] of Object.entries(chosen))
    joined[account] = { ...stored[account], ...presets, perSymbol: { ...stored[account]?.perSymbol, ...presets.perSymbol } };
  return joined;
}
