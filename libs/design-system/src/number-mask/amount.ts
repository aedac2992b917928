/** Zero in the scripts that our clients' keyboards type: Arabic, Urdu, Hindi, Bengali, Thai, and the wide form. */
const zeros = [...'٠۰०০๐０'].map((zero) => zero.charCodeAt(0));

/** Digits of other scripts, typographic minus signs and separators as the keys of a keyboard give them. */
export function toPlainCharacter(character: string): string {
  const code = character.charCodeAt(0);
  const zero = zeros.find((first) => code >= first && code < first + 10);
  if (zero !== undefined) return String(code - zero);
  return { '٫': '.', '٬': ',', '，': ',', '．': '.', '−': '-', '–': '-' }[character] ?? character;
}

/**
 * Reads an amount as people write it ("1.234,50", "$1,234.50", "−28.69") and answers digits, "." and "-" alone.
 * The last separator is the decimal one, unless it can only part thousands: it occurs twice, or three digits follow where
 * fewer decimals are possible.
 */
export function readAmount(text: string, decimals: number): string {
  const plain = text.replace(/[^\x20-\x7e]/g, toPlainCharacter);
  const marker = Math.max(plain.lastIndexOf('.'), plain.lastIndexOf(','));
  const digits = (part: string) => part.replace(/\D/g, '');
  const sign = /^\D*-/.test(plain) ? '-' : '';
  const [whole, fraction] = marker < 0 ? [plain, ''] : [plain.slice(0, marker), plain.slice(marker + 1)];

  const isRepeated = whole.includes(plain[marker]);
  const isThousands = decimals < 3 && digits(fraction).length === 3 && /[1-9]/.test(whole) && !/[.,]/.test(whole);
  return marker < 0 || isRepeated || isThousands
    ? sign + digits(whole + fraction)
    : `${sign}${digits(whole)}.${digits(fraction)}`;
}

export const groupThousands = (digits: string, separator: string): string => digits.replace(/\B(?=(\d{3})+$)/g, separator);
