import type { SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';

/** "eur/usd" finds EURUSD. */
const plain = (text: string): string => text.toLowerCase().replace(/[^\p{L}\p{N}]/gu, '');

/** How well an instrument fits a search: 0 is best, undefined means not at all. */
function rankOf({ symbolName, description = '' }: SymbolStoreItem, term: string, words: string): number | undefined {
  const name = plain(symbolName);
  if (name === term) return 0;
  if (name.startsWith(term)) return 1;
  const searched = ` ${description.toLowerCase().replace(/[^\p{L}\p{N}]+/gu, ' ')}`;
  if (searched.includes(` ${words}`)) return 2;
  return name.includes(term) || searched.includes(words) ? 3 : undefined;
}

/**
 * The instruments whose name or description fits, the likeliest first; all of them without a term.
 * @param preferred The ids of instruments that come before others that fit equally well.
 */
export function findMarkets(
  instruments: readonly SymbolStoreItem[],
  search: string,
  preferred: readonly number[] = [],
): SymbolStoreItem[] {
  const places = new Map([...preferred.entries()].reverse().map(([at, id]) => [id, at - preferred.length]));
  const [term, words] = [plain(search), search.trim().toLowerCase()];
  const found = instruments.flatMap((instrument) => {
    const rank = term ? rankOf(instrument, term, words) : 0;
    return rank === undefined
      ? []
      : [{ instrument, rank, priority: places.get(instrument.symbolId) ?? instrument.priority ?? Number.MAX_SAFE_INTEGER }];
  });
  return found.sort((a, b) => a.rank - b.rank || a.priority - b.priority).map(({ instrument }) => instrument);
}
