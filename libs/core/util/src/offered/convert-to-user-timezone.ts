import { QkDateFactory } from '@qk/libraries';
import { isValid } from 'date-fns';

/** Reads the clock time of a date as a time in the given zone and returns that instant. */
export function convertToUserTimezone(date: Date | string | null | undefined, zone = 'UTC'): Date | undefined {
  const instant = date ? QkDateFactory.buildUtcFromZonedDate(date, zone) : undefined;
  return isValid(instant) ? instant : undefined;
}
