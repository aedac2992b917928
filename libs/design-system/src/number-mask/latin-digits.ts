/** Zero in the scripts that our clients' keyboards type: Arabic, Urdu, Hindi, Bengali, Thai, and the wide form. */
const zeros = [...'٠۰०০๐０'].map((zero) => zero.charCodeAt(0));

function toLatinDigit(character: string): string {
  const code = character.charCodeAt(0);
  const zero = zeros.find((first) => code >= first && code < first + 10);
  return zero === undefined ? character : String(code - zero);
}

/** Writes the digits of other scripts as 0 to 9, and leaves everything else as it is. */
export const toLatinDigits = (text: string): string => text.replace(/[^\x20-\x7e]/g, toLatinDigit);
