import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';

/** Half of a unit doesn't count yet. */
const count = (value: number): number => Math.ceil(value - 0.5);

const UNITS = [
  ['providerArea.month', 'common.months'],
  ['providerArea.day', 'common.days'],
  ['common.hour', 'common.hours'],
  ['common.minute', 'common.minutes'],
  ['common.second', 'common.seconds'],
] as const;

/** The one unit that describes a number of minutes best, and how many of it. */
export function durationOf(minutes: number): readonly [amount: number, text: string] {
  const seconds = Math.abs(60 * minutes) || 0;
  const days = count(seconds / 86_400);
  const amounts = [
    days > 31 ? count(days / 31) : 0,
    days,
    count((seconds % 86_400) / 3_600),
    count((seconds % 3_600) / 60),
    count(seconds % 60),
  ];
  const at = amounts.findIndex((amount) => amount > 0);
  if (at < 0) return [0, 'common.seconds'];
  const amount = amounts[at] ?? 0;
  const [one, more] = UNITS[at] ?? UNITS[4];
  return [amount, amount === 1 ? one : more];
}

/** 4320 minutes are "3 days". */
@Pipe({ name: 'duration' })
export class DurationPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  transform(minutes: number | string | null | undefined): string {
    const [count, text] = durationOf(Number(minutes));
    return this.texts.translate(text, { count });
  }
}
