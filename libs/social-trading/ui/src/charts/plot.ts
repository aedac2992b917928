import { Component, computed, inject, input } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { readDate } from '@wv/core/util';
import { formatIn } from '@wv/domains/shared/ui';
import type { Level } from './scale';
import { momentsBetween } from './ticks';

/** The room of a chart: percentages to its right, moments below. What stands inside is drawn on it. */
@Component({
  selector: 'st-plot',
  template: `
    @for (level of levels(); track $index) {
      <span class="level" [class.zero]="!level.value" [style.inset-block-start.%]="level.y"
        ><i>{{ level.text }}</i></span
      >
    }
    @for (moment of moments(); track moment.x) {
      <span class="moment" [style.inset-inline-start.%]="moment.x"
        ><i>{{ moment.text }}</i></span
      >
    }
    <ng-content />
  `,
  styleUrl: './plot.css',
  host: { role: 'img' },
})
export class PlotComponent {
  readonly levels = input.required<readonly Level[]>();
  readonly from = input.required<Date | string>();
  readonly to = input.required<Date | string>();

  private readonly texts = inject(TranslocoService);
  protected readonly moments = computed(() => {
    const [from, to] = [this.from(), this.to()].map((moment) => +readDate(moment)) as [number, number];
    const { moments, format } = momentsBetween(from, to);
    const writer = formatIn(this.texts.getActiveLang(), format);
    return moments.map((moment) => ({ x: ((moment - from) / (to - from)) * 100, text: writer.format(moment) }));
  });
}
