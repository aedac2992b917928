import { loadSource, median } from './measure.ts';

const LENGTH = 10_000;

/** Each makes a careless pattern start again at every character. */
const HOSTILE = [
  'a.',
  'a-',
  '_at_',
  ' at a',
  ' at mail dot',
  ' dot ',
  '( ',
  '12 ',
  '1/',
  '+12',
  '00',
  'w ',
  "t'",
  ' \u200b1',
  '\n',
];

/** Reading a text for contact details must not be felt while typing, whatever somebody pastes. */
export default async function contactDetails() {
  const { isContactInfoDetected } = await loadSource<{ isContactInfoDetected: (text: string) => boolean }>(
    'libs/community-tools/src/text-rules/contact-details.ts',
  );
  const measure = (text: string) => {
    const began = performance.now();
    isContactInfoDetected(text);
    return performance.now() - began;
  };
  const slowest = Math.max(
    ...HOSTILE.map((part) => {
      const text = part.repeat(LENGTH / part.length);
      return median(Array.from({ length: 15 }, () => measure(text)));
    }),
  );
  return [{ name: 'ms to look for contact details in 10,000 hostile characters', value: slowest, limit: 5 }];
}
