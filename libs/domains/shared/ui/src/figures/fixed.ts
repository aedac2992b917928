const formats = new Map<number, Intl.NumberFormat>();

function formatOf(decimals: number): Intl.NumberFormat {
  let format = formats.get(decimals);
  if (!format) {
    format = new Intl.NumberFormat('en', { minimumFractionDigits: decimals, maximumFractionDigits: decimals });
    formats.set(decimals, format);
  }
  return format;
}

/** With exactly so many decimals, thousands grouped: 2,341.10. Written for prices that move many times a second. */
export const writeFixed = (value: number, decimals: number): string =>
  Math.abs(value) < 999 ? value.toFixed(decimals) : formatOf(decimals).format(value);
