import { InjectionToken, Type } from '@angular/core';

/** The part of the toast controller that this library needs. */
export interface NetworkNotice {
  show(
    notification: { content: Type<unknown>; componentRefInputs: Record<string, unknown>; options: { persist: boolean } },
    id?: string,
  ): void;
  dismiss(id?: string): void;
}

/** Until the start-up binds the toast controller, nothing is shown. */
export const NETWORK_NOTICE = new InjectionToken<NetworkNotice>('NETWORK_NOTICE', {
  factory: () => ({ show: () => undefined, dismiss: () => undefined }),
});
