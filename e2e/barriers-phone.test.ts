import { test } from 'node:test';
import { openForBarriers } from './barriers.ts';
import { phone } from './browser.ts';

const { lookAtPages, lookAtCopies } = await openForBarriers(phone);

test('nothing keeps anybody from using the pages of the frame and of its panel (phone, light)', lookAtPages);
test('nothing keeps anybody from following their copies (phone, light)', lookAtCopies);
