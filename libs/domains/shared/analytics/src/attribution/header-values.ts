/** The browser refuses a request with any other character in a header, and then nobody could register. */
const SPEAKABLE = /^[ -~]*$/;

/** Leaves out headers whose values can't be sent. The values come from outside. */
export const usableHeaders = (headers: Record<string, string>): Record<string, string> =>
  Object.fromEntries(Object.entries(headers).filter(([, value]) => SPEAKABLE.test(value)));

/** A record as the JSON text of a header. */
export const toHeaderJson = (record: object): string =>
  JSON.stringify(record).replace(/[^ -~]/g, (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`);
