import { Pipe } from '@angular/core';
import { formatVolume } from '@wv/domains/shared/client-trading/data-access';

@Pipe({ name: 'volume' })
export class VolumePipe {
  readonly transform = formatVolume;
}
