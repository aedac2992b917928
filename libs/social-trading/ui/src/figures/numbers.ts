import { withSign, writeDigits } from '@wv/domains/shared/ui';

/** Whether nothing can be written for it. */
export const isEmpty = (value: unknown) => value == null || value === '' || Number.isNaN(Number(value));

/**
 * A number after "1.2-4": least integer digits, least and greatest number of decimals. The sign is the product's; an empty
 * value gives no text.
 */
export const writeNumber = (value: unknown, digits?: string, signed = false): string =>
  isEmpty(value) ? '' : withSign(Number(value), writeDigits(Math.abs(Number(value)), digits), signed);
