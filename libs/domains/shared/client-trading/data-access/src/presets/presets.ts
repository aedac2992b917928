import { clientAlias } from '@wv/core/util';
import * as z from 'zod/mini';

/** In units, not in lots; the form may keep more beside it. */
const symbolPreset = z.looseObject({ quantity: z.optional(z.number()) });
export type SymbolPreset = z.output<typeof symbolPreset>;

const accountPresets = z.object({
  amountType: z.optional(z.string()),
  perSymbol: z.optional(z.record(z.string(), symbolPreset)),
});
const allPresets = z.record(z.string(), accountPresets);
/** By the alias of a trading account: they stay on the device after log-out, and the account's number must not. */
export type AccountPresets = z.output<typeof allPresets>;

/** Returns an empty record if the text is missing or broken. */
export function parsePresets(text: string | null): AccountPresets {
  try {
    const stored = z.parse(z.object({ perTradingAccountId: allPresets }), JSON.parse(text ?? '')).perTradingAccountId;
    // Earlier versions stored the number itself, which is longer than any alias.
    return Object.fromEntries(Object.entries(stored).map(([key, each]) => [key.length > 4 ? clientAlias(key) : key, each]));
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
