import { Pipe, type PipeTransform } from '@angular/core';

const format = new Intl.NumberFormat('en', { minimumFractionDigits: 2, maximumFractionDigits: 8 });

/** 0.5 lots are "0.50". */
export const formatVolume = (lots: number): string => format.format(lots);

@Pipe({ name: 'volume' })
export class VolumePipe implements PipeTransform {
  readonly transform = formatVolume;
}
