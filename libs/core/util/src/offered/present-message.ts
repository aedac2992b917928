import { type Injector, inject } from '@angular/core';
import { type OperatorFunction, concatMap, exhaustMap, mergeMap, switchMap } from 'rxjs';

interface MessageOverlay {
  present(): Promise<void>;
}

/** Shows messages over the pages of an application, which provides it. */
export abstract class MessageOverlayService {
  abstract withMessage(message: unknown): Promise<MessageOverlay>;
}

/** What to do with a message that arrives while another is being sent. */
type Behavior = 'merge' | 'concat' | 'exhaust' | 'switch';

type Flatten = <Outcome>(project: (message: unknown) => Promise<Outcome>) => OperatorFunction<unknown, Outcome>;

const behaviors: Record<Behavior, Flatten> = { merge: mergeMap, concat: concatMap, exhaust: exhaustMap, switch: switchMap };

export interface PresentMessageOptions {
  behavior?: Behavior;
  injector?: Injector;
}

/** Shows each value as a message, or hands its overlay to `show`. Without an injector it needs an injection context. */
export function presentMessage<Outcome = void>(
  show: (overlay: MessageOverlay) => Outcome | Promise<Outcome> = (overlay) => overlay.present() as Promise<Outcome>,
  { behavior = 'exhaust', injector }: PresentMessageOptions = {},
): OperatorFunction<unknown, Outcome> {
  const messages = injector ? injector.get(MessageOverlayService) : inject(MessageOverlayService);
  return behaviors[behavior](async (message) => show(await messages.withMessage(message)));
}
