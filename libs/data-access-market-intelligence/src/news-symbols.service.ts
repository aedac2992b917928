import { Service, computed, inject } from '@angular/core';
import { LoadState } from '@wv/core/data-access';
import {
  AssetClassEnum,
  type SymbolStoreItem,
  SymbolsStore,
  isSymbolVisible,
} from '@wv/domains/shared/client-trading/data-access';

/** Real shares are traded under their name with this mark, which the news do not know. */
const SHARE = '_sh';

const strippedName = ({ symbolName, classification }: SymbolStoreItem): string =>
  classification.assetClass === AssetClassEnum.Shares ? symbolName.replace(SHARE, '') : symbolName;

const isCalled = (symbol: SymbolStoreItem, fits: (name: string) => boolean): boolean =>
  fits(strippedName(symbol)) || (!!symbol.baseSymbolName && fits(symbol.baseSymbolName));

/** Finds the instruments of the account in use by the names that the news have for them. */
@Service()
export class NewsSymbolsService {
  private readonly store = inject(SymbolsStore);

  readonly loadState = this.store.loadState;
  readonly symbolsMasterList = computed(() => (this.loadState() === LoadState.Success ? this.store.visibleSymbols() : []));
  readonly selectedSymbol = computed((): SymbolStoreItem | undefined => {
    const selected = this.store.selectedSymbolEntity();
    return selected && { ...selected, baseSymbolName: this.getBaseSymbolName(selected.symbolName) };
  });

  findSymbol(name: string): SymbolStoreItem | undefined {
    if (this.loadState() !== LoadState.Success) return undefined;
    const candidates = this.store.getSymbolsNamed(name, name + SHARE);
    return candidates.find((symbol) => isSymbolVisible(symbol) && isCalled(symbol, (candidate) => candidate === name));
  }

  findSymbolByRegex(pattern: RegExp): SymbolStoreItem | undefined {
    return this.symbolsMasterList().find((symbol) => isCalled(symbol, (candidate) => candidate.search(pattern) >= 0));
  }

  getBaseSymbolName(symbolName: string): string {
    const symbol = this.store.getSymbol(symbolName);
    return symbol ? symbol.baseSymbolName || strippedName(symbol) : symbolName;
  }
}
