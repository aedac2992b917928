import { TestBed } from '@angular/core/testing';
import { NotificationController } from './notification-controller';
import { injectTellEnd } from './tell-end';

it('tells each end in its own way, and keeps what nobody knows yet on the screen', () => {
  const told: { kind: string; matter?: string }[] = [];
  const [success, warning] = ['success', 'warning'].map((kind) => (request: object) => told.push({ kind, ...request }));
  TestBed.configureTestingModule({
    providers: [{ provide: NotificationController, useValue: { success, warning } }],
  });
  const tell = TestBed.runInInjectionContext(() => injectTellEnd({ done: 'saved', unknown: 'look_later', refused: 'not_saved' }));
  const params = { name: 'Gold' };
  expect((['done', 'unknown', 'refused', 'left'] as const).map((end) => tell(end, params))).toEqual([true, false, false, false]);
  const matter = told[0].matter; // the same, so that a later end settles what nobody knew
  expect(told).toEqual([
    { kind: 'success', text: 'saved', params, matter, options: { persist: false } },
    { kind: 'warning', text: 'look_later', params, matter, options: { persist: true } },
    { kind: 'warning', text: 'not_saved', params, matter, options: { persist: false } },
  ]);
  tell('refused', {});
  expect(told[3].matter).toBeUndefined(); // it may be about another thing than the next refusal
});
