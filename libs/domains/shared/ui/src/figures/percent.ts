import { Component, ElementRef, computed, inject, input } from '@angular/core';
import { writeFixed } from './fixed';
import { withSign } from './money';

/** 1381.47 per cent is "1,381.47%". With "short", 7.5 is "7.50%" and 8 is "8%". */
export const writePercent = (percent: number, decimals: number | 'short' = 2): string =>
  `${writeFixed(percent, decimals === 'short' ? (Number.isInteger(percent) ? 0 : 2) : decimals)}%`;

/** 0.3412 per cent is "+0.34%". */
export const formatChange = (percent: number): string => withSign(percent, writePercent(Math.abs(percent)), true);

const textOf = (percent: number | undefined): string => (percent === undefined ? '–' : formatChange(percent));

/** A change in per cent with its sign and colour; a dash while it is unknown. */
@Component({
  selector: 'wv-percent',
  template: '{{ text() }}',
  styleUrl: './figure.css',
  host: { '[class.text-green-400]': "text().startsWith('+')", '[class.text-red-400]': "text().startsWith('−')" },
})
export class PercentComponent {
  /** In per cent: 0.34, not 0.0034. */
  readonly value = input<number>();
  protected readonly text = computed(() => textOf(this.value()));
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private written?: string;

  /** Writes a change past change detection, for long lists that move many times a second. `value` stays unbound there. */
  write(percent: number | undefined): void {
    const text = textOf(percent);
    if (this.written === text) return;
    this.written = text;
    (this.host.firstChild as Text).data = text;
    this.host.classList.toggle('text-green-400', text.startsWith('+'));
    this.host.classList.toggle('text-red-400', text.startsWith('−'));
  }
}
