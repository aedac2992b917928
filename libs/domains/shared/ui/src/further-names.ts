// Offered to applications that are built elsewhere; no page here needs these.
import { Pipe, type PipeTransform } from '@angular/core';
import { type TruncatePosition, formatBytes, truncate } from '@wv/core/util';

export * from './directives/keyboard-aware-scroll.directive';
export * from './numeric-field/numeric-field';
export * from './pieces/disclaimer';
export * from './pieces/page-card-layout';
export * from './pieces/side-drawer';

@Pipe({ name: 'formatBytes' })
export class FormatBytesPipe implements PipeTransform {
  transform(count: number, withUnit = true, decimals = 0): string {
    return formatBytes(count, withUnit, decimals);
  }
}

@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(text: string | null | undefined, length = 20, position: TruncatePosition = 'middle'): string {
    return truncate(text ?? '', length, position);
  }
}
