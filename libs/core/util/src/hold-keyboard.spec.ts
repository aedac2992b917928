import { holdKeyboard } from './hold-keyboard';

const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15';
const IPAD = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15';

it.each([
  ['an iPhone', IPHONE, 5, true],
  ['an iPad', IPAD, 5, true],
  ['a Mac', IPAD, 0, false],
  ['an Android phone', 'Mozilla/5.0 (Linux; Android 16)', 5, false],
])('holds the keyboard of %s until the field is there: %s', (_, userAgent, maxTouchPoints, isHeld) => {
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints });
  const button = document.createElement('button');
  document.body.replaceChildren(button);
  holdKeyboard(button);
  expect(document.activeElement?.localName).toBe(isHeld ? 'textarea' : 'body');

  const search = document.createElement('input');
  document.body.append(search);
  search.focus();
  expect([document.activeElement, document.querySelector('textarea')]).toEqual([search, null]);
  vi.unstubAllGlobals();
});
