/** How screens show a date. */
export const DATE_FORMAT = 'dd/MM/yyyy';
/** How the gateway writes a date. */
export const DEFAULT_BE_DATE_FORMAT = 'yyyy-MM-dd';
export const TIME_FORMAT = 'hh:mmaaa';
