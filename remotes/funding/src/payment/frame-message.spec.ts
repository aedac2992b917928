import { readFrameMessage } from './frame-message';

it.each([
  ['{"payload":{"value":"success"}}', 'success'],
  [{ payload: { value: 'cancelled' } }, 'cancelled'],
  // The payment goes on: a client who read "refused" here would pay again.
  ['{"payload":{"value":"ready"}}', undefined],
  ['{"payload":{"value":"toString"}}', undefined],
  [{ height: 640 }, undefined],
  ['not JSON', undefined],
  [null, undefined],
])('reads %j as %s', (message, outcome) => {
  expect(readFrameMessage(message)).toBe(outcome);
});
