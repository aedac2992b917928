import { settings } from '@wv/core/config';
import * as z from 'zod/mini';

const { contentDelivery, gateway, pictureOrigins, socialCloud } = settings;
const KNOWN = [contentDelivery, gateway, socialCloud, ...pictureOrigins.split(' ')].filter(Boolean);

/** "https://*.example.com" stands for every host below that one. */
const isOf = (origin: string, known: string): boolean => {
  const [scheme, host] = known.split('*');
  return host ? origin.startsWith(scheme) && origin.endsWith(host) : URL.canParse(known) && new URL(known).origin === origin;
};

/**
 * The address of a picture in a text from outside, if it is on a host of ours or in the text itself. Any other host would
 * learn who reads what, and when.
 */
export function pictureAddress(text: unknown, known: readonly string[] = KNOWN): string | undefined {
  if (typeof text !== 'string' || !text || !URL.canParse(text, document.baseURI)) return undefined;
  const { origin, protocol } = new URL(text, document.baseURI);
  const isOurs = origin === location.origin || known.some((each) => isOf(origin, each));
  return isOurs || protocol === 'data:' ? text : undefined;
}

/** A picture in one of the gateway's records, which is missing if we may not show it. */
export const pictureSchema = z.pipe(
  z.optional(z.unknown()),
  z.transform((address) => pictureAddress(address)),
);
