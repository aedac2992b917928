import { test } from 'node:test';
import { openForBarriers } from './barriers.ts';
import { everyPage } from './every-page.ts';

// The walk through every page looks for barriers, too.
const { lookAtPages, lookAtCopies } = await openForBarriers(
  { viewport: { width: 1440, height: 900 }, colorScheme: 'dark' },
  everyPage,
);

test('nothing keeps anybody from using the pages of the frame and of its panel (desktop, dark)', lookAtPages);
test('nothing keeps anybody from following their copies (desktop, dark)', lookAtCopies);
