import { pictureAddress } from './picture-address';

const KNOWN = ['https://gateway.test/', 'https://*.pictures.test'];

it.each([
  ['/offers/1.svg', true],
  ['data:image/png;base64,AAAA', true],
  ['https://gateway.test/news/1.png', true],
  ['https://cdn.pictures.test/1.png', true],
  ['https://counter.test/1.png?reader=7', false],
  ['//counter.test/1.png', false],
  ['https://gateway.test.counter.test/1.png', false],
  ['https://pictures.test.counter.test/1.png', false],
  ['http://cdn.pictures.test/1.png', false],
  ['', false],
  [null, false],
])('shows the picture %j: %s', (address, isShown) => {
  expect(pictureAddress(address, KNOWN)).toBe(isShown ? address : undefined);
});
