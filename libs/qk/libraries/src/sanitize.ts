/** What the names of secrets hold, however their words are joined. */
const NAMES = [
  'pass[-_ ]?(?:word|code|phrase)',
  'secret|token|authorization|credential|cookie',
  'api[-_ ]?key|key[-_ ]?api|device[-_ ]?(?:group[-_ ]?)?key',
  'mfa[-_ ]?session|card[-_ ]?number',
  '(?:verification|one[-_ ]?time|mfa|sms)[-_ ]?code',
  String.raw`(?<![a-z\d])(?:otp|pin)(?:[-_ ]?code)?(?![a-z\d])`,
  String.raw`(?<![a-z\d])(?:cvv|cvc|jwt|pwd|pass|passwd)(?![a-z\d])`,
].join('|');
const SECRET_NAME = new RegExp(NAMES, 'i');

/** There is a status under "code" as well, but a shorter one. */
const ONE_TIME_CODE = /^\d{6,}$/;

const BEARER = /\b(Bearer|Basic)\s+[\w.~+/=-]+/gi;
const JSON_WEB_TOKEN = /\beyJ[\w-]+\.[\w-]+\.[\w-]*/g;
/** As in "?token=a", "token: a" or, within JSON that may stand in JSON itself, "token":"a". */
const NAMED_VALUE = new RegExp(
  String.raw`((?:${NAMES}|\bcode(?=\W{1,9}\d{6}))[\w-]{0,40}(?:\\*["'])?\s?(?:[:=]|%3[AD])\s?)` +
    String.raw`(?:(?<quote>\\*["'])(?:(?!(?<!\\)\k<quote>)[^])*(?:\k<quote>)?|\[[^\]]*\]?|[^\s&,;}]+)`,
  'gi',
);
/** The gateway's paths that end in the token of a link or in the code of a phone. */
const SECRET_PATH = /(\/profile\/basic\/|\/phone\/verification\/)(?!(?:web|fields|start|resend)\b)[^/?#\s"'\\]+/g;

const isSecret = (name: string, value: unknown): boolean =>
  SECRET_NAME.test(name) || (/^code$/i.test(name) && ONE_TIME_CODE.test(String(value)));

/** The text without its secrets, whether they have a name, are part of an address or look like a token. */
const maskText = (text: string): string =>
  text.replace(BEARER, '$1 ***').replace(JSON_WEB_TOKEN, '***').replace(SECRET_PATH, '$1***').replace(NAMED_VALUE, '$1***');

/** The last character helps support to compare two values. */
const mask = (value: unknown): unknown => (typeof value === 'string' ? `***${value.slice(-1)}` : value == null ? value : '***');

/** A deep copy of a log context in which no secret can be read and which can be written as JSON. */
export function cloneAndSanitize(context: unknown): unknown {
  const met = new Set<unknown>();

  const copyMember = (name: string, value: unknown): unknown => {
    if (isSecret(name, value)) return mask(value);
    if (typeof value === 'object' && value !== null && !(value instanceof Date)) {
      if (met.has(value)) return '[~cycled link]';
      met.add(value);
    }
    return copy(value);
  };

  const copyAfter = (name: unknown, value: unknown): unknown =>
    typeof name === 'string' && /^[\w-]+$/.test(name) && isSecret(name, value) ? mask(value) : copy(value);

  const copy = (value: unknown): unknown => {
    if (typeof value === 'string') return maskText(value);
    if (typeof value === 'bigint') return String(value);
    if (typeof value !== 'object' || value === null) return value;
    if (value instanceof Date) return value.toJSON() ?? 'Invalid Date';
    // Headers may come as pairs: a name, and then its value.
    if (Array.isArray(value)) return value.map((element, at) => copyAfter(value[at - 1], element));

    const record = value as Record<string, unknown>;
    // Headers, parameters and form fields are lists of named values.
    const label = [record['name'], record['key'], record['param'], record['target']].find((text) => typeof text === 'string');
    return Object.fromEntries(
      Object.getOwnPropertyNames(record).map((name) => [
        name,
        copyMember(name === 'value' && label ? String(label) : name, record[name]),
      ]),
    );
  };

  try {
    return copy(context);
  } catch {
    return '[unreadable context]'; // a getter that throws, or a list that holds itself
  }
}
