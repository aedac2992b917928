import { Pipe, type PipeTransform, inject } from '@angular/core';
import { ServerTimeService } from '@wv/core/data-access';
import { AssetsPipe } from '@wv/domains/shared/ui';
import { ST_ENVIRONMENT } from '@wv/social-trading/core/gateway';

interface Answer {
  a: string;
}

/** Points the asset addresses of a text, or of the answers `a` of a list, at the running application's folder. */
@Pipe({ name: 'assetsPath' })
export class AssetsPathPipe implements PipeTransform {
  private readonly folder = new AssetsPipe().transform('');

  transform(text: string): string;
  transform<T extends Answer>(items: readonly T[] | Record<string, T>): T[];
  transform<T extends Answer>(given: string | readonly T[] | Record<string, T>): string | T[] {
    if (!given) return given;
    if (typeof given === 'string') return given.replace(/\/?assets\//g, () => this.folder);
    return Object.values(given).map((item) => ({ ...item, a: item.a.replaceAll('/assets/', () => this.folder) }));
  }
}

/** In seconds. */
const UNITS = { y: 31_536_000, m: 2_592_000, w: 604_800, d: 86_400, h: 3_600, min: 60, sec: 1 };

/** The age of a moment in the largest whole unit: "45 sec", "1 h", "2 w". */
@Pipe({ name: 'timeAgo' })
export class TimeAgoPipe implements PipeTransform {
  private readonly clock = inject(ServerTimeService);

  transform(moment: Date | number | string): string {
    const age = moment ? Math.floor((+this.clock.getDate() - +new Date(moment)) / 1000) : NaN;
    if (age < 29) return 'Just now';
    const unit = Object.entries(UNITS).find(([, length]) => age >= length);
    return unit ? `${Math.floor(age / unit[1])} ${unit[0]}` : String(moment);
  }
}

/** The whole address of a path at the broker's gateway. */
@Pipe({ name: 'remoteUrl' })
export class RemoteUrlPipe implements PipeTransform {
  private readonly base = inject(ST_ENVIRONMENT).remoteBaseUrl;

  transform(path: string | undefined): string {
    return path ? `${this.base.replace(/\/+$/, '')}/${path.replace(/^\/+|\/+$/g, '')}` : '';
  }
}
