/** Names whose values are secrets, in lower case without separators. */
const SECRET_NAME =
  /password|passcode|secret|apikey|keyapi|token|authorization|credential|cookie|mfasession|device(group)?key|verificationcode|onetimecode|mfacode|cardnumber|^(otp|otpcode|pin|pincode|cvv|cvc|jwt)$/;

/** A status stands under "code" as well, but is shorter. */
const ONE_TIME_CODE = /^\d{6,}$/;

const BEARER = /\b(Bearer|Basic)\s+[\w.~+/=-]+/gi;
const JSON_WEB_TOKEN = /\beyJ[\w-]+\.[\w-]+\.[\w-]*/g;
/** As in "?token=a" or, within JSON, "token":"a". */
const NAMED_VALUE = /([\w-]{1,40})(=|["']\s*:\s*)("[^"]*"?|'[^']*'?|\[[^\]]*\]?|[^\s&,;}]+)/g;

function isSecret(name: string, value: unknown): boolean {
  const plain = name.toLowerCase().replace(/[^a-z0-9]/g, '');
  return SECRET_NAME.test(plain) || (plain === 'code' && ONE_TIME_CODE.test(String(value)));
}

const maskText = (text: string): string =>
  text
    .replace(BEARER, '$1 ***')
    .replace(JSON_WEB_TOKEN, '***')
    .replace(NAMED_VALUE, (whole, name: string, sign: string, value: string) =>
      isSecret(name, value.replace(/["']/g, '')) ? `${name}${sign}***` : whole,
    );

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

  const copy = (value: unknown): unknown => {
    if (typeof value === 'string') return maskText(value);
    if (typeof value === 'bigint') return String(value);
    if (typeof value !== 'object' || value === null) return value;
    if (value instanceof Date) return value.toJSON() ?? 'Invalid Date';
    if (Array.isArray(value)) return value.map(copy);

    const record = value as Record<string, unknown>;
    // Headers, parameters and form fields are lists of named values.
    const label = [record['name'], record['key'], record['param']].find((text) => typeof text === 'string');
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
