import { signal } from '@angular/core';
import type { TargetPrices } from '../ticket/target-prices';
import { editTargets } from './edit-targets';

it('keeps a typed target when another is set elsewhere, and follows the one that was not typed', () => {
  const held = signal({ takeProfit: 1.2, stopLoss: 1.1 });
  const prices = { find: (target: unknown) => target } as unknown as TargetPrices;
  const form = editTargets(held, signal({}), signal(undefined), prices);
  form.stopLoss.set(1.05);
  held.set({ takeProfit: 1.3, stopLoss: 1.15 });
  expect(form.changes()).toEqual({ stopLoss: 1.05 });
});
