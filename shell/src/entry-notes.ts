import { parseStored } from '@wv/core/util';

const KEYS = {
  address: 'entry-address',
  email: 'entry-email',
  last: 'entry-last',
  registration: 'entry-registration',
  secondFactor: 'entry-second-factor',
} as const;
type Note = keyof typeof KEYS;

/**
 * What visitors have entered, and the page that they asked for, outlives a reload, for this tab alone and until somebody is let
 * in. Never a password.
 */
export const keepNote = (note: Note, value: object | string): void => sessionStorage.setItem(KEYS[note], JSON.stringify(value));

export const readNote = (note: Note): unknown => parseStored(sessionStorage.getItem(KEYS[note]));

export const forgetNotes = (): void => Object.values(KEYS).forEach((key) => sessionStorage.removeItem(key));
