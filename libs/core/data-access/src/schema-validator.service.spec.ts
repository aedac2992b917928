import { TestBed } from '@angular/core/testing';
import * as z from 'zod/mini';
import { countedListSchema } from '@wv/core/util';
import { Logger } from './logging/logger';
import { SchemaValidatorService } from './schema-validator.service';

const order = z.object({ items: z.array(z.object({ price: z.number() })) });

function failure(schema: z.core.$ZodType, data: unknown, context?: { endpoint: string; schema?: string }) {
  TestBed.configureTestingModule({ providers: [{ provide: Logger, useValue: { error: () => undefined } }] });
  try {
    return TestBed.inject(SchemaValidatorService).validate(schema, data, context);
  } catch (error) {
    return [String(error), (error as { handled?: boolean }).handled];
  }
}

it('reports once why an entry was left out of a list', () => {
  const warn = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: Logger, useValue: { warn } }] });
  const copies = countedListSchema(z.object({ fee: z.number() }));
  for (const fee of ['1', 2, '3'])
    TestBed.inject(SchemaValidatorService).validate(copies, [{ fee }, { fee: 4 }], { endpoint: '/copies' });
  expect(warn.mock.calls).toEqual([['Schema skipped entries at /copies:', { fee: expect.stringContaining('expected number') }]]);
});

it.each([
  [order, { items: [{ price: '1' }] }, undefined, 'Schema validation failed: {"items.0.price":"Invalid input: expected number"}'],
  [order, [], { endpoint: '/a' }, 'Schema validation failed at /a: {"_":"Invalid input: expected object"}'],
  [
    order.check(z.describe('Order')),
    null,
    { endpoint: '/a' },
    'Order validation failed at /a: {"_":"Invalid input: expected object"}',
  ],
  [
    order.check(z.describe('Order')),
    null,
    { endpoint: '/a', schema: 'OrderSchema' },
    'OrderSchema validation failed at /a: {"_":"Invalid input: expected object"}',
  ],
])('names what does not fit, and where (%#)', (schema, data, context, message) => {
  expect(failure(schema, data, context)).toEqual([`Error: ${message}`, true]);
});
