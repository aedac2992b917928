import { test } from 'node:test';
import { openForBarriers } from './barriers.ts';
import { everyPage } from './every-page.ts';

// The walk through every page looks for barriers, too.
const { lookAtPages, lookAtCopies } = await openForBarriers(
  { viewport: { width: 1440, height: 900 }, colorScheme: 'dark' },
  everyPage,
);

test('the pages of the frame and of its panel are accessible to everybody (desktop, dark)', lookAtPages);
test('the pages of copy trading are accessible to everybody (desktop, dark)', lookAtCopies);
