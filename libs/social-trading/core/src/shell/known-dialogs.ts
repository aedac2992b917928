import { Service, type Type } from '@angular/core';
import type { DialogId } from './dialog-ids';
import type { RequirementPopup } from './refusals/server-errors';

export type AnyDialog = DialogId | RequirementPopup;
type Load = () => Promise<Type<unknown>>;
export type StDialogs = { readonly [Id in AnyDialog]?: Load };

/** Where the dialogs and side panels are, by their ids. What opens them comes with the first that is opened. */
@Service()
export class KnownDialogs {
  private readonly known = new Map<string, Load>();

  add(dialogs: StDialogs): void {
    for (const [id, load] of Object.entries(dialogs)) this.known.set(id, load);
  }
  find(id: AnyDialog): Load | undefined {
    return this.known.get(id);
  }
}
