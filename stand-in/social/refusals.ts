import { Refusal } from '../gateway.ts';

/** Social trading names its refusals in `message` of the payload, besides the type. */
export const refuse = (message: string, more: object = {}, status = 400) =>
  new Refusal(status, message, { payload: { message, ...more } });

/** A refused answer of a form: beside the field, and in the payload. */
export function refuseField(target: string, message: string) {
  const reason = [{ target, message }];
  return new Refusal(400, 'badUserInput', { reason, payload: { message: target, reason } });
}
