// Offered to applications that are built elsewhere; no page here needs these.

/** Whether something that ends at this moment can still be used. */
export function validateExpirationDate(expirationDate: Date | string | number, currentDate: Date | string | number = new Date()) {
  return new Date(expirationDate).getTime() > new Date(currentDate).getTime();
}

/** How the gateway writes a date. */
export const DEFAULT_BE_DATE_FORMAT = 'yyyy-MM-dd';

export const TIME_FORMAT = 'hh:mmaaa';
