import { test } from 'node:test';
import { openForBarriers } from './barriers.ts';

const { lookAtPages, lookAtCopies } = await openForBarriers({ viewport: { width: 1440, height: 900 }, colorScheme: 'dark' });

test('nothing keeps anybody from using the pages of the frame and of its panel (desktop, dark)', lookAtPages);
test('nothing keeps anybody from following their copies (desktop, dark)', lookAtCopies);
