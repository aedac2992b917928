import { type Type, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { oneAtATime } from '@wv/account-forms';

/** Answers a function that puts a page on top of the panel's stack, once however often it is pressed. */
export function injectOpenPage(): (load: () => Promise<Type<unknown>>) => Promise<void> {
  const nav = inject(IonNav);
  const run = oneAtATime();
  return (load) => run(async () => nav.push(await load()));
}
