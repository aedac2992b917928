/**
 * Reads a day such as "2026-12-31", or a moment. A day begins at the client's own midnight: `new Date` would take the one in
 * Greenwich, when it is still the evening before in New York.
 */
export const readDate = (date: Date | number | string): Date =>
  new Date(typeof date === 'string' && /^\d{4}-\d\d-\d\d$/.test(date) ? `${date}T00:00` : date);

/** From the first moment of a day to the last of another, on the client's own calendar. Days are written "2026-12-31". */
export const momentsOf = (firstDay: string, lastDay: string): { from: string; to: string } => ({
  from: readDate(firstDay).toISOString(),
  to: new Date(`${lastDay}T23:59:59.999`).toISOString(),
});
