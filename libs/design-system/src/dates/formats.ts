/** How screens show a date. */
export const DATE_FORMAT = 'dd/MM/yyyy';
