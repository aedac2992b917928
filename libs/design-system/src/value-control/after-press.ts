import { DOCUMENT, InjectionToken, inject } from '@angular/core';

type Work = () => void;

const AFTER_PRESS = new InjectionToken('after press', {
  factory: () => {
    const page = inject(DOCUMENT);
    /** Only there while the client is pressing something. */
    let waiting: Work[] | undefined;
    const begin = ({ button }: PointerEvent) => {
      if (button === 0) waiting ??= [];
    };
    const end = () => {
      const works = waiting;
      waiting = undefined;
      works?.forEach((work) => work());
    };
    const early = { capture: true, passive: true };
    page.addEventListener('pointerdown', begin, early);
    page.addEventListener('pointerup', end, early);
    page.addEventListener('pointercancel', end, early);
    return (work: Work): void => {
      if (waiting) waiting.push(work);
      else work();
    };
  },
});

/** For what moves the page: it waits until the client lets go of what they are pressing, or else the press would miss it. */
export const injectAfterPress = (): ((work: Work) => void) => inject(AFTER_PRESS);
