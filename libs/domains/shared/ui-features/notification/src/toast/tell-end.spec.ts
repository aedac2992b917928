import { TestBed } from '@angular/core/testing';
import { provideTestTexts } from '@wv/testing';
import { NotificationController } from './notification-controller';
import { injectTellEnd } from './tell-end';

it('tells each end in its own way, and keeps what nobody knows yet on the screen', () => {
  const told: unknown[] = [];
  const [success, warning] = ['success', 'warning'].map((kind) => (request: object) => told.push({ kind, ...request }));
  TestBed.configureTestingModule({
    providers: [
      provideTestTexts({ done: '{{ name }} is saved', unknown: 'Look at {{ name }} later', refused: 'No' }),
      { provide: NotificationController, useValue: { success, warning } },
    ],
  });
  const tell = TestBed.runInInjectionContext(() => injectTellEnd({ done: 'done', unknown: 'unknown', refused: 'refused' }));
  const name = 'R&D';
  expect((['done', 'unknown', 'refused', 'left'] as const).map((end) => tell(end, { name }))).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(told).toEqual([
    { kind: 'success', content: expect.stringMatching(/R&amp;D\b.* is saved/) },
    { kind: 'warning', content: expect.stringMatching(/^Look at .*R&amp;D\b.* later/), options: { persist: true } },
    { kind: 'warning', content: 'No', options: { persist: false } },
  ]);
});
