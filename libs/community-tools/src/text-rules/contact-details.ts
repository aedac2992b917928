import { MENTION_REGEX, type Paragraph, jsonContentToData } from './mentions';

/** With fewer digits it is no phone number. */
export const PHONE_NUMBER_MINIMUM_DETECT_LENGTH = 7;

export const DATE_REGEX = /(?<!\d)(?:\d{4}[-/.]\d{1,2}[-/.]\d{1,2}|\d{1,2}[-/.]\d{1,2}[-/.](?:\d{4}|\d{2}))(?!\d)/;

/**
 * The ways to reach somebody outside the community, as people write them to get past a filter. No pattern reads a character
 * more than a few times, however long and hostile the text.
 */
export const CONTACT_REGEXES = [
  {
    type: 'email',
    // Any "@" will do, so only addresses with a written "at" need more: "name(at)mail(dot)com", "name at mail dot com".
    pattern:
      /@|[\s([{_]{1,2}at[\s)_}\]]{1,2}[a-z][a-z\d-]+(?:[([{._-]?(?:[.*,;]| dot )[)\]}._-]?|[([{._-](?:[.*,;]|dot| dot )[)\]}._-])[a-z\d]+/gi,
  },
  {
    type: 'phone',
    pattern: /(?:\+|00)[\s\-/_()\u200B]?\d{1,3}(?:[\s\-/_()\u200B]?\d{2,4}){2,5}|\(?\d[\d\s\-/_()\u200B]+/g,
  },
  // These two are for texts without quotes, brackets, slashes and written dots.
  {
    type: 'whatsapp',
    pattern: /whatsapp|whats app|chat on wa|wa\.me|wa \. me|(?:^|\s)(?:wapp|wa|w a|w . a)(?=\s|$)/gi,
  },
  {
    type: 'telegram',
    pattern: /telegram|teiegram|\btele\b|tele-g|t\.me|t \. me|t-me|t\.g|(?:^|\s)(?:t g|tg|t-g|t me):?(?=\s|$)/gi,
  },
] as const;

/** Whether a text, or the paragraphs of a rich one, tells how to reach somebody outside the community. */
export function isContactInfoDetected(content: string | readonly Paragraph[]): boolean {
  const text = ` ${typeof content === 'string' ? content : withoutMentions(content)} `;
  const bare = text
    .replace(/["'\\{}()_]/g, '')
    .replace(/[\s/]+/g, ' ')
    .replaceAll(' dot ', '.');
  return CONTACT_REGEXES.some(({ type, pattern }) => {
    if (type === 'phone') return Array.from(text.matchAll(pattern)).some(([digits]) => isPhoneNumber(digits));
    return (type === 'email' ? text : bare).search(pattern) >= 0;
  });
}

/** Other members may be mentioned, though their names come with an "@". */
function withoutMentions(paragraphs: readonly Paragraph[]): string {
  const { text, users } = jsonContentToData(paragraphs);
  const names = new Set(users.map(({ label }) => label));
  return text.replace(MENTION_REGEX, (mention, name: string) => (names.has(name) ? '' : mention));
}

function isPhoneNumber(candidate: string): boolean {
  if (DATE_REGEX.test(candidate)) return false;
  const countryCode = candidate.startsWith('00') ? 4 : candidate.startsWith('+') ? 3 : 0;
  return candidate.slice(countryCode).replace(/\D/g, '').length >= PHONE_NUMBER_MINIMUM_DETECT_LENGTH;
}
