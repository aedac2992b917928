import type { TranslocoService } from '@jsverse/transloco';
import type { SymbolStoreItem } from '@wv/domains/shared/client-trading/data-access';
import { type MarketNames, nameMarket, readUsualNames, simplify, withoutBlanks } from './market-names';

/** How well an instrument fits a search: 0 is best, undefined means not at all. */
function rankOf({ symbol, usual, words, pairs }: MarketNames, search: string): number | undefined {
  const term = withoutBlanks(search);
  if (symbol === term || usual.includes(search)) return 0;
  if (symbol.startsWith(term) || pairs.includes(term)) return 1; // "euro dollar", "ドル円"
  if (words.includes(` ${search}`) || pairs.some((pair) => pair.startsWith(term))) return 2;
  if (symbol.includes(term) || withoutBlanks(words).includes(term)) return 3;
  return search.split(' ').every((word) => words.includes(` ${word}`)) ? 4 : undefined; // "yen dollar"
}

/**
 * The instruments whose name or description fits, the likeliest first; all of them without a term.
 * @param preferred The ids of instruments that come before others that fit equally well.
 */
export function findMarkets(
  instruments: readonly SymbolStoreItem[],
  search: string,
  texts: TranslocoService,
  preferred: readonly number[] = [],
): SymbolStoreItem[] {
  const places = new Map([...preferred.entries()].reverse().map(([at, id]) => [id, at - preferred.length]));
  const words = simplify(search);
  const usualNames = readUsualNames(texts.translate('searched_names'));
  const found = instruments.flatMap((instrument) => {
    const rank = words ? rankOf(nameMarket(instrument, usualNames), words) : 0;
    return rank === undefined
      ? []
      : [{ instrument, rank, priority: places.get(instrument.symbolId) ?? instrument.priority ?? Number.MAX_SAFE_INTEGER }];
  });
  return found.sort((a, b) => a.rank - b.rank || a.priority - b.priority).map(({ instrument }) => instrument);
}
