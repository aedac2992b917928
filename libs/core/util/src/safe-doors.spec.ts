import { escapeParameters, isOwnPage, outsideAddress, pathSegment } from './safe-doors';

it.each([
  ['https://broker.example/a?b=c', 'https://broker.example/a?b=c'],
  ['HTTPS://broker.example', 'https://broker.example/'],
  ['http://broker.example', undefined],
  ['//broker.example', undefined],
  ['/profile', undefined],
  ['javascript:alert(1)', undefined],
  [' java\nscript:alert(1)', undefined],
  ['data:text/html,<script>', undefined],
  ['https://broker.example@evil.example/', undefined],
  ['', undefined],
  [null, undefined],
])('opens the outside address %j as %j', (text, address) => {
  expect(outsideAddress(text)).toBe(address);
});

it.each(['/member/profile', '/payment?account=7', '/'])('takes %j for a page of its own', (text) => {
  expect(isOwnPage(text)).toBe(true);
});

it('keeps a name from bringing markup, or turning around what stands beside it', () => {
  expect(escapeParameters({ name: '<b>Alpine\u200f', fee: '$301.00' })).toEqual({
    name: '<bdi translate="no">&lt;b&gt;Alpine\u200f</bdi>',
    fee: '<bdi translate="no">$301.00</bdi>',
  });
});

it.each(['//evil.example', '/\t/evil.example', '/\\evil.example', 'https://evil.example', 'javascript:alert(1)', 'member', ''])(
  'takes %j for no page of its own',
  (text) => {
    expect(isOwnPage(text)).toBe(false);
  },
);

it.each([
  ['7', '7'],
  [7, '7'],
  ['a/../b?c#d', 'a%2F..%2Fb%3Fc%23d'],
  ['%2e%2e', '%252e%252e'],
  ['EUR/USD', 'EUR%2FUSD'],
])('keeps %j inside its path segment', (value, segment) => {
  expect(pathSegment(value)).toBe(segment);
});

it.each(['', '.', '..'])('refuses %j as a path segment', (value) => {
  expect(() => pathSegment(value)).toThrow('No usable path segment');
});
