import { Service } from '@angular/core';
import type { FormAction } from '../description/form-description';

export interface ActionEventDetail {
  originalEvent: Event;
  code: string;
  data: unknown;
}

/** Tells the screen around a form which of its buttons was pressed. */
@Service()
export class ActionButtonsEventService {
  createActionEvent(originalEvent: Event, { code, data }: FormAction): CustomEvent<ActionEventDetail> {
    const detail = { originalEvent, code, data };
    return new CustomEvent('buttonsGroupAction', { bubbles: true, cancelable: true, detail });
  }

  /** False when a listener has cancelled the event. */
  dispatchActionEvent({
    originalEvent,
    action,
    target = originalEvent.target,
  }: {
    originalEvent: Event;
    action: FormAction;
    target?: EventTarget | null;
  }): boolean | undefined {
    return target?.dispatchEvent(this.createActionEvent(originalEvent, action));
  }
}
