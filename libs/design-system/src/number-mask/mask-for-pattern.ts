import { DigitPattern } from './digit-pattern';
import { NumberMask, type NumberParams } from './number-mask';
import type { TextMask } from './text-mask';

/**
 * The mask for a pattern: "separator" and "separator.2" are amounts, the latter with two decimals; "099.00" is an amount below
 * a thousand; all others are digits in a fixed shape.
 */
export function createMask(pattern: string, params: NumberParams, isBare = false): TextMask {
  const [, count] = /^separator(?:\.(\d+))?$/.exec(pattern) ?? [];
  if (pattern.startsWith('separator')) return new NumberMask({ ...params, decimals: count ? Number(count) : undefined });

  const [, whole, fraction] = /^([09]+)\.(0+)$/.exec(pattern) ?? [];
  if (whole) {
    return new NumberMask({ ...params, hasGroups: false, separatorLimit: whole.length, decimals: fraction.length });
  }
  return new DigitPattern(pattern, isBare);
}
