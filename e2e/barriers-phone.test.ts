import { test } from 'node:test';
import { openForBarriers } from './barriers.ts';
import { phone } from './browser.ts';

const { lookAtPages, lookAtCopies } = await openForBarriers(phone);

test('the pages of the frame and of its panel are accessible to everybody (phone, light)', lookAtPages);
test('the pages of copy trading are accessible to everybody (phone, light)', lookAtCopies);
