import { Pipe, type PipeTransform, inject } from '@angular/core';
import { AssetsPipe } from '@wv/domains/shared/ui';
import { ST_ENVIRONMENT } from '@wv/social-trading/core/gateway';

interface Answer {
  a: string;
}

/** Points the asset addresses of a text, or of the answers `a` of a list, at the running application's folder. */
@Pipe({ name: 'assetsPath' })
export class AssetsPathPipe implements PipeTransform {
  private readonly folder = new AssetsPipe().transform('').split('?')[0]; // a phone's files have their version there

  transform(text: string): string;
  transform<T extends Answer>(items: readonly T[] | Record<string, T>): T[];
  transform<T extends Answer>(given: string | readonly T[] | Record<string, T>): string | T[] {
    if (!given) return given;
    if (typeof given === 'string') return given.replace(/\/?assets\//g, () => this.folder);
    return Object.values(given).map((item) => ({ ...item, a: item.a.replaceAll('/assets/', () => this.folder) }));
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
