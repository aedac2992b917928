import { Injector } from '@angular/core';
import { Subject } from 'rxjs';
import { MessageOverlayService, presentMessage } from './present-message';

it.each([
  { behavior: undefined, shown: 1, answered: 1 },
  { behavior: 'concat', shown: 2, answered: 2 },
  { behavior: 'merge', shown: 2, answered: 2 },
  { behavior: 'switch', shown: 2, answered: 1 },
] as const)('of two messages at once $behavior shows $shown and answers for $answered', async ({ behavior, shown, answered }) => {
  const present = vi.fn(async () => undefined);
  const overlays = { withMessage: async () => ({ present }) };
  const injector = Injector.create({ providers: [{ provide: MessageOverlayService, useValue: overlays }] });
  const messages = new Subject<string>();
  const outcomes: unknown[] = [];
  messages.pipe(presentMessage(undefined, { behavior, injector })).subscribe((outcome) => outcomes.push(outcome));
  messages.next('a');
  messages.next('b');
  await new Promise((resolve) => setTimeout(resolve));
  expect([present.mock.calls.length, outcomes.length]).toEqual([shown, answered]);
});
