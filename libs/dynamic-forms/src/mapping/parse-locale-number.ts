/** A typed amount as a number, or null if it isn't one. */
export function parseLocaleNumber(amount: unknown): number | null {
  if (typeof amount === 'number') return amount;
  if (typeof amount !== 'string' || !amount) return null;
  const number = Number(amount.replace(',', '.'));
  return Number.isNaN(number) ? null : number;
}
