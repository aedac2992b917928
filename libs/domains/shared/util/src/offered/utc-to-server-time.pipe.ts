import { Pipe, type PipeTransform } from '@angular/core';
import { QkDateFactory } from '@qk/libraries';
import { injectUserStore } from '@wv/tokens/user';
import { format } from 'date-fns';
import { FALLBACK_SERVER_TIME_ZONE } from '../server-time-zone';

/** A moment on the trading server's clock, in a pattern of date-fns. */
@Pipe({ name: 'utcToServerTime' })
export class UtcToServerTimePipe implements PipeTransform {
  private readonly user = injectUserStore();

  transform(moment: Date | string, pattern: string): string {
    return format(QkDateFactory.utcToZonedTime(moment, this.user.serverTimeZone() ?? FALLBACK_SERVER_TIME_ZONE), pattern);
  }
}
