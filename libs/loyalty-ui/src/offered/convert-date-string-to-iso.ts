/**
 * The first or the last moment of a day such as "05/03/2026", for the gateway.
 * @param local In the device's time zone; else without any, as in "2026-03-05T00:00:00.000".
 */
export function convertDateStringToISO(text: string, local = true, endOfDay = false): string {
  if (!text) return '';
  const moment = `${text.split('/').reverse().join('-')}T${endOfDay ? '23:59:59.999' : '00:00:00.000'}`;
  return local ? new Date(moment).toISOString() : moment;
}
