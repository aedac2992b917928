import { test } from 'node:test';
import { openForBarriers } from './barriers.ts';
import { everyPage } from './every-page.ts';
import { desktop } from './browser.ts';

// The walk through every page looks for barriers, too.
const { lookAtPages, lookAtCopies } = await openForBarriers({ ...desktop, colorScheme: 'dark' }, everyPage);

test('the pages of the frame and of its panel are accessible to everybody (desktop, dark)', lookAtPages);
test('the pages of copy trading are accessible to everybody (desktop, dark)', lookAtCopies);
