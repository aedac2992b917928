import { countdownTimer } from './countdown';

it.each([
  ['2026-01-03T04:05:06Z', { days: '2', hours: '04', minutes: '05', seconds: '06' }],
  ['2025-12-31T00:00:00Z', { days: '0', hours: '00', minutes: '00', seconds: '00' }],
])('counts down to %s and stops at zero', (end, left) => {
  expect(countdownTimer(end, new Date('2026-01-01T00:00:00Z'))).toEqual(left);
});
