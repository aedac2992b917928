/** A typed amount as a number; null for what is none. */
export function parseLocaleNumber(amount: unknown): number | null {
  if (typeof amount === 'number') return amount;
  if (typeof amount !== 'string' || !amount) return null;
  const number = Number(amount.replace(',', '.'));
  return Number.isNaN(number) ? null : number;
}
