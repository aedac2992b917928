import { FormControl } from '@angular/forms';
import { dataToJSONContent } from '../offered/rich-text';
import { SUPPORT_REGEX } from '../offered/text-patterns';
import { isContactInfoDetected } from './contact-details';
import { maxLinesValidator } from './max-lines.validator';
import { type Paragraph, jsonContentToData } from './mentions';
import { getInvalidImageErrorMessage, POST_ALLOWED_UPLOAD_IMAGE_TYPES, validateUploadImageExtension } from './pictures';
import { getPluralTranslation } from './plural-translation';

it.each([
  'Trader @ heart',
  'john dot smith at mail dot com',
  'name(at)mail(dot)com',
  'look at this,ok',
  '+44 20 7946 0958',
  '0044 20 7946 0958',
  '555-1234',
  '5 5 5 (12) 34',
  '123\n4567',
  'wa 123',
  'WhatsApp me',
  'w - a',
  'w/a',
  'tg: name',
  't dot me/name',
  'Telegraming',
  'at.good',
])('finds a way to reach somebody in "%s"', (text) => {
  expect(isContactInfoDetected(text)).toBe(true);
});

it.each([
  'Trader at heart',
  'meet at noon',
  '123456',
  '+12 3456',
  '12/05/2024',
  '2024-05-12',
  '12/05/2024 555 1234',
  'tgif',
  'hotel',
  'telephone',
  'Up 12.5% since 2019, 300 trades',
  '',
])('lets "%s" pass', (text) => {
  expect(isContactInfoDetected(text)).toBe(false);
});

const user = (label: string) => ({ type: 'userMention', attrs: { label, id: `id of ${label}` } }) as const;
const instrument = (label: string) => ({ type: 'instrumentMention', attrs: { label, id: `id of ${label}` } }) as const;
const text = (text: string) => ({ type: 'text', text }) as const;
const paragraph = (...content: NonNullable<Paragraph['content']>): Paragraph => ({ type: 'paragraph', content });

it('lets members be mentioned, but hides no address behind their names', () => {
  const isFound = (...content: NonNullable<Paragraph['content']>) => isContactInfoDetected([paragraph(...content)]);
  expect(isFound(text('Ask '), user('anna'), text(' or @anna'))).toBe(false);
  expect(isFound(user('anna'), text('@bob'))).toBe(true);
  expect(isFound(user('anna.b'))).toBe(true);
  expect(isContactInfoDetected([paragraph(text('123')), paragraph(text('4567'))])).toBe(true);
});

it.each<[Paragraph[] | null, string]>([
  [[paragraph(text('Hello'), text('world'))], 'Hello world'],
  [[paragraph(text('Hello '), text('world'))], 'Hello  world'],
  [
    [paragraph(instrument('EURUSD'), text('is up')), paragraph(null, user('anna')), { type: 'paragraph' }],
    '$EURUSD is up\n@anna\n',
  ],
  [null, ''],
])('writes a rich text as plain text: %#', (paragraphs, plain) => {
  expect(jsonContentToData(paragraphs).text).toBe(plain);
});

it('makes mentions of known names alone, and reads them back', () => {
  const { attrs: euro } = instrument('EURUSD');
  const { attrs: anna } = user('anna');
  const { content } = dataToJSONContent('Buy $EURUSD now\n\n$$EURUSD for @anna and @bob', [anna], [euro]);
  expect(content).toEqual([
    paragraph(text('Buy '), instrument('EURUSD'), text(' now')),
    paragraph(),
    paragraph(text('$'), instrument('EURUSD'), text(' for '), user('anna'), text(' and @bob')),
  ]);
  expect(jsonContentToData(content)).toMatchObject({ instruments: [euro, euro], users: [anna] });
  expect(dataToJSONContent('Buy $EURUSD', [], []).content).toEqual([paragraph(text('Buy $EURUSD'))]);
});

it('does not mistake longer words for the support token', () => {
  const found = [...'~support, ask ~support? Not ~supporters or x~support'.matchAll(SUPPORT_REGEX)];
  expect(found.map(({ index }) => index)).toEqual([0, 13]);
});

it('counts lines', () => {
  const check = (value: string | null) => maxLinesValidator(5)(new FormControl(value));
  expect([check('1\n2\n3\n4\n5'), check(''), check(null)]).toEqual([null, null, null]);
  expect(check('\n\n\n\n\n')).toEqual({ maxLines: { actual: 6, max: 5 } });
});

it('finds the plural of a language by our own code for it', () => {
  expect(getPluralTranslation('k', 1, 'en')).toEqual({ key: 'k.one', amount: 1, fallbackKey: 'k.other' });
  expect([getPluralTranslation('k', 3, 'cz').key, getPluralTranslation('k', 20, 'ar').key]).toEqual(['k.few', 'k.many']);
});

it('accepts pictures of three types', () => {
  const isTaken = (type: string) =>
    validateUploadImageExtension(new File([], 'picture', { type }), POST_ALLOWED_UPLOAD_IMAGE_TYPES);
  expect(['image/png', 'image/jpeg', 'image/jpg'].map(isTaken)).toEqual([true, true, true]);
  expect(['image/webp', 'image/heic', ''].map(isTaken)).toEqual([false, false, false]);
  expect(getInvalidImageErrorMessage()).toBe('Invalid image type uploaded, please use png, jpg, jpeg.');
});
