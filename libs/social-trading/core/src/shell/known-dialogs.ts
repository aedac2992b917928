import { Service, type Type } from '@angular/core';

type Load = () => Promise<Type<unknown>>;
/** By their ids. */
export type StDialogs = Readonly<Record<string, Load>>;

/** Where the dialogs and side panels are that others open, and those of some refusals. Each comes when it is first opened. */
@Service()
export class KnownDialogs {
  private readonly known = new Map<string, Load>();

  add(dialogs: StDialogs): void {
    for (const [id, load] of Object.entries(dialogs)) this.known.set(id, load);
  }
  find(id: string): Load | undefined {
    return this.known.get(id);
  }
}
