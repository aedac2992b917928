import { untracked } from '@angular/core';
import { type SymbolStoreItem, createSymbolStoreItem } from './symbol-store-item';
import type { MappedInstrument } from './symbols-api.mapper';

interface Entry {
  readonly sent: unknown;
  /** Null once it is known to be invalid. */
  item?: SymbolStoreItem | null;
}

/**
 * The instruments of an account. Each is read when somebody first asks for it: whoever opens the application waits for a dozen
 * of them, not for thousands. An invalid one is never there.
 */
export class InstrumentList implements Iterable<SymbolStoreItem> {
  private readonly entries: readonly Entry[];
  private readonly byName = new Map<unknown, Entry>();
  private readonly byId = new Map<unknown, Entry[]>();
  private readonly read: (sent: unknown) => MappedInstrument | undefined;
  private done = 0;
  private complete?: readonly SymbolStoreItem[];

  constructor(sent: readonly unknown[], read: (sent: unknown) => MappedInstrument | undefined) {
    this.read = read;
    this.entries = sent.map((each) => ({ sent: each }));
    for (const entry of this.entries) {
      const { symbolName, symbolId } = (entry.sent ?? {}) as Partial<MappedInstrument>;
      this.byName.set(symbolName, entry);
      const alike = this.byId.get(symbolId);
      if (alike) alike.push(entry);
      else this.byId.set(symbolId, [entry]);
    }
  }

  get = (name: string): SymbolStoreItem | undefined => {
    const entry = this.byName.get(name);
    return (entry && this.open(entry)) ?? undefined;
  };

  getById = (id: number): SymbolStoreItem[] => (this.byId.get(id) ?? []).flatMap((entry) => this.open(entry) ?? []);

  /** The instruments whose names contain this text. */
  search = (part: string): SymbolStoreItem[] =>
    [...this.byName.keys()].flatMap((name) => (typeof name === 'string' && name.includes(part) ? (this.get(name) ?? []) : []));

  /** In the gateway's order. Reads all that has not been read yet, which takes a phone as long as several frames. */
  [Symbol.iterator](): Iterator<SymbolStoreItem> {
    this.complete ??= this.entries.flatMap((entry) => this.open(entry) ?? []);
    return this.complete[Symbol.iterator]();
  }

  isEmpty = (): boolean => !this.entries.some((entry) => this.open(entry));

  /** Reads the next instrument ahead of all questions, and answers whether more are left. */
  readNext = (): boolean => {
    const entry = this.entries.at(this.done++);
    if (entry) this.open(entry);
    return this.done < this.entries.length;
  };

  private open(entry: Entry): SymbolStoreItem | null {
    if (entry.item === undefined) {
      const instrument = untracked(() => this.read(entry.sent));
      entry.item = instrument ? createSymbolStoreItem(instrument) : null;
    }
    return entry.item;
  }
}
