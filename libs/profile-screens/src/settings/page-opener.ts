import { type Type, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';

/** Answers what makes an entry's `open` from a page that is loaded on demand. */
export function injectPageOpener(): (load: () => Promise<Type<unknown>>) => () => Promise<boolean> {
  const nav = inject(IonNav);
  return (load) => async () => nav.push(await load());
}
