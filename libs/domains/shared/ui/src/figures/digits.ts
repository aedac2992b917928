const formats = new Map<string, Intl.NumberFormat>();

/** After "1.2-4": the least number of whole digits, the least and the greatest number of decimals. In per cent, 0.5 is "50%". */
export function writeDigits(value: number, digits = '1.0-3', style: 'decimal' | 'percent' = 'decimal'): string {
  const key = `${style} ${digits}`;
  let format = formats.get(key);
  if (!format) {
    const [whole, least = 0, greatest = style === 'percent' ? least : Math.max(least, 3)] = digits.split(/[.-]/).map(Number);
    format = new Intl.NumberFormat('en', {
      style,
      minimumIntegerDigits: whole || 1,
      minimumFractionDigits: least,
      maximumFractionDigits: greatest,
    });
    formats.set(key, format);
  }
  return format.format(value);
}
