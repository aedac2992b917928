import { inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';

/** Calls what an outside script has brought, if it is there. Whatever it does, the product goes on. Needs an injection context. */
export function injectTellOutside(service: string) {
  const logger = inject(Logger);
  return <Kit>(kit: Kit | undefined, message: (kit: Kit) => unknown): void => {
    try {
      if (kit) message(kit);
    } catch (error) {
      logger.warn(`[Analytics] telling the ${service}`, error);
    }
  };
}
