import { Pipe, type PipeTransform } from '@angular/core';

/** By the viewer's country, then by the flag's: whose flag that viewer is shown. */
const SHOWN_FLAGS: Record<string, Record<string, string>> = { cn: { cn: 'cn', tw: 'cn', hk: 'cn', mo: 'cn' } };

@Pipe({ name: 'politicallyCorrectFlags' })
export class PoliticallyCorrectFlagsPipe implements PipeTransform {
  transform(flag: string, viewer: string): string {
    return SHOWN_FLAGS[viewer]?.[flag] ?? flag;
  }
}
