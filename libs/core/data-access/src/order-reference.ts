import { getVzReferenceId } from './gateway';

const keyOf = (order: string) => `order ${order}`;

/**
 * The reference under which the gateway carries out an order once. While the order's end is unknown, another try has the same
 * one, also after a reload: the gateway may still be busy with the first.
 */
export function referenceOf(order: string): string {
  const reference = sessionStorage.getItem(keyOf(order)) ?? getVzReferenceId();
  sessionStorage.setItem(keyOf(order), reference);
  return reference;
}

/** The order's end is known: the same again is a new one. */
export const forgetReference = (order: string): void => sessionStorage.removeItem(keyOf(order));
