import { Service, computed, inject } from '@angular/core';
import { LoadState } from '@wv/core/data-access';
import { AssetClassEnum, type SymbolStoreItem, SymbolsStore } from '@wv/domains/shared/client-trading/data-access';

/** Real shares are traded under their name with this mark, which the news do not know. */
const strippedName = ({ symbolName, classification }: SymbolStoreItem): string =>
  classification.assetClass === AssetClassEnum.Shares ? symbolName.replace('_sh', '') : symbolName;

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
    return this.find((candidate) => candidate === name);
  }

  findSymbolByRegex(pattern: RegExp): SymbolStoreItem | undefined {
    return this.find((candidate) => candidate.search(pattern) >= 0);
  }

  getBaseSymbolName(symbolName: string): string {
    const symbol = this.store.getSymbol(symbolName);
    return symbol ? symbol.baseSymbolName || strippedName(symbol) : symbolName;
  }

  private find(fits: (name: string) => boolean): SymbolStoreItem | undefined {
    return this.symbolsMasterList().find(
      (symbol) => fits(strippedName(symbol)) || (!!symbol.baseSymbolName && fits(symbol.baseSymbolName)),
    );
  }
}
