import { DOCUMENT, InjectionToken, type Signal, inject, signal } from '@angular/core';

/** Whether the client is in a text box anywhere on the page; boxes for passwords, numbers and the like do not count. */
export const INPUT_IS_FOCUSED_OBSERVER = new InjectionToken<Signal<boolean>>('text focus', {
  factory: () => {
    const isFocused = signal(false);
    const page = inject(DOCUMENT);
    const follow = ({ type, target }: Event) => {
      if (target instanceof HTMLInputElement && target.type === 'text') isFocused.set(type === 'focus');
    };
    page.addEventListener('focus', follow, { capture: true, passive: true });
    page.addEventListener('blur', follow, { capture: true, passive: true });
    return isFocused.asReadonly();
  },
});

export const injectFocusObserver = (): Signal<boolean> => inject(INPUT_IS_FOCUSED_OBSERVER);
