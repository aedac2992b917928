import { type Type, inject } from '@angular/core';
import { IonNav } from '@ionic/angular/ion-nav';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';

/** Answers a function that puts a page on top of the panel's stack, once however often it is pressed. */
export function injectOpenPage(): (load: () => Promise<Type<unknown>>) => Promise<void> {
  const nav = inject(IonNav);
  const notices = inject(NotificationController);
  let isOpening = false;
  return async (load) => {
    if (isOpening) return;
    isOpening = true;
    try {
      await nav.push(await load());
    } catch {
      // The page's code did not arrive.
      notices.genericError();
    }
    isOpening = false;
  };
}
