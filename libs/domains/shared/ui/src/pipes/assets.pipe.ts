import { Pipe, type PipeTransform, inject } from '@angular/core';
import { APP_NAME, DEV_SERVER_ORIGIN_TOKEN } from '@wv/core/config';
import { getAssetsPath } from '@wv/core/util';

/** The address of one of the running application's own files: `'icons/check.svg' | assets`; of the shell's: `| assets: 'host'` */
@Pipe({ name: 'assets' })
export class AssetsPipe implements PipeTransform {
  private readonly application = inject(APP_NAME);
  private readonly developmentOrigin = inject(DEV_SERVER_ORIGIN_TOKEN, { optional: true }) ?? undefined;

  transform(path: string, application = this.application): string {
    return getAssetsPath(path, application, this.developmentOrigin);
  }
}
