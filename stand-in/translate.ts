/** Numbers, codes, and anything bold or in brackets: "#" stands for them. */
export const FIGURE = /\*\*[^*]+\*\*|\([^)]+\)|\d[\d,.:]*(?<![.,:])|\b[A-Z]{2}[A-Z\d]\w*\b/g;

/** The last digits of a saved card, behind its name. */
const CARD = /( •+ \d+)$/;

/** Members that hold the names by which applications know the tiers of the loyalty programme: some of them are also metals. */
const NAMES = new Set(['tier', 'tiers']);
const isTierHeading = ({ type, value }: { type?: unknown; value?: unknown }) =>
  type === 'heading' && ['Gold', 'Silver', 'Platinum'].some((name) => name === value);

/** Writes an answer with these texts in place of the English ones; all else stays as it is. */
export function translateInto(texts: Record<string, string>) {
  function say(text: string): string {
    if (Object.hasOwn(texts, text)) return texts[text];
    const figures = (text.match(FIGURE) ?? []).values();
    const pattern = text.replace(FIGURE, '#');
    if (Object.hasOwn(texts, pattern)) return texts[pattern].replaceAll('#', () => translatePart(figures.next().value ?? ''));
    const [name, digits] = text.split(CARD);
    return digits ? say(name) + digits : text;
  }
  const translatePart = (figure: string) => figure.replace(/^\((.+)\)$/, (_, inner: string) => `(${translate(inner)})`);

  function translate<Value>(value: Value): Value;
  function translate(value: unknown): unknown {
    if (typeof value === 'string') {
      if (value.includes('function '))
        return value.replace(/"(?:[^"\\]|\\.)+"/g, (text) => JSON.stringify(say(JSON.parse(text))));
      const separator = value.includes('\n') ? '\n' : ' / ';
      return value.split(separator).map(say).join(separator);
    }
    if (Array.isArray(value)) return value.map((each) => translate(each));
    if (!value || typeof value !== 'object' || Object.getPrototypeOf(value) !== Object.prototype) return value;
    if (isTierHeading(value)) return value;
    return Object.fromEntries(Object.entries(value).map(([name, each]) => [name, NAMES.has(name) ? each : translate(each)]));
  }
  return translate;
}
