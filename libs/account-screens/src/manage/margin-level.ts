const format = new Intl.NumberFormat('en', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** In percent. */
export const writeMarginLevel = (level: number): string => `${format.format(level)}%`;
