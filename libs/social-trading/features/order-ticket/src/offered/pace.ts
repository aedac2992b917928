import type { Pace } from '@wv/domains/shared/ui';

/** A held button repeats in larger steps; the press that ends it counts as a click. */
export const pace: Pace = { first: 350, every: 50, isAtOnce: false, patience: 0 };

/** The last entry that a box has taken, as a number. */
export const enteredIn = ({ target }: Event): number => Number((target as HTMLInputElement).value);

export const leaveBox = ({ target }: Event): void => (target as HTMLElement).blur();
