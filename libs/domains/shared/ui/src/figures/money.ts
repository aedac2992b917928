const formats = new Map<string, Intl.NumberFormat>();

function formatOf(currency: string, digits: number): Intl.NumberFormat {
  const key = `${currency}/${digits}`;
  let format = formats.get(key);
  if (!format) {
    const fractions = { minimumFractionDigits: digits, maximumFractionDigits: digits };
    format = new Intl.NumberFormat('en', { style: 'currency', currency, currencyDisplay: 'narrowSymbol', ...fractions });
    formats.set(key, format);
  }
  return format;
}

/**
 * An amount as the product writes it in every language: −€28.69 with a true minus. With `signed` a gain has its plus; zero
 * never has a sign.
 */
export function formatMoney(amount: number, currency: string, digits = 2, signed = false): string {
  const size = formatOf(currency, digits).format(Math.abs(amount));
  const isZero = !/[1-9]/.test(size);
  if (isZero || (amount > 0 && !signed)) return size;
  return (amount < 0 ? '−' : '+') + size;
}
