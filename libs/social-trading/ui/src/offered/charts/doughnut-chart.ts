import { Component, computed, input, linkedSignal } from '@angular/core';
import { type ChartData, type ChartSlice, HALF_RING, type RingGeometry } from './chart-data';
import { ChartJsComponent, type TooltipItem } from './chart-js';

const present = <T>(values: readonly (T | undefined)[]) => values.filter((value): value is T => value !== undefined);

/** Slices as a half ring, or an empty ring while there are none. */
@Component({
  selector: 'common-doughnut-chart',
  imports: [ChartJsComponent],
  template: `
    <div [class]="chartHostClass()">
      <common-chart-js
        type="doughnut"
        [bypassTranslation]="bypassTranslation()"
        [class]="chartClass()"
        [containerClass]="containerClass()"
        [dataOptions]="chart()"
        [isSymbol]="isSymbol()"
        [legendClass]="legendClass()"
        [showLegend]="showLegend()"
        [tooltipLabel]="tooltipLabel()"
      >
        <ng-content />
      </common-chart-js>
    </div>
  `,
  styles: ':host { display: contents; }',
})
export class DoughnutChartComponent {
  readonly data = input<readonly ChartSlice[]>();
  /** Writes a value on its slice. */
  readonly formatter = input<(value: number) => string>();
  readonly labelsSize = input<number>();
  readonly emptyBackground = input<readonly string[]>(['']);
  readonly showLegend = input(true);
  readonly isSymbol = input(false);
  readonly bypassTranslation = input(true);
  readonly containerClass = input('max-h-44');
  readonly legendClass = input('min-h-[2rem]');
  readonly chartClass = input('justify-center');
  readonly chartHostClass = input('flex flex-col items-center flex-[1]');
  readonly tooltipLabel = input<(item: TooltipItem) => string>();
  readonly showLabels = input(true);
  readonly defaultOptions = input<RingGeometry>(HALF_RING);

  /** While new ones are loading, the last ones stay. */
  private readonly slices = linkedSignal<readonly ChartSlice[] | undefined, readonly ChartSlice[] | undefined>({
    source: this.data,
    computation: (slices, former) => slices ?? former?.value,
  });
  protected readonly chart = computed((): ChartData | undefined => {
    const slices = this.slices();
    if (!slices) return undefined;
    const geometry = this.defaultOptions();
    if (!slices.length) {
      const backgroundColor = this.emptyBackground().map((colour) => colour || 'var(--background-200)');
      return { icons: [], labels: [], datasets: [{ ...geometry, backgroundColor, data: [100] }] };
    }
    return {
      icons: present(slices.map(({ icon }) => icon)),
      labels: this.showLabels() ? present(slices.map(({ label }) => label)) : undefined,
      datasets: [
        {
          ...geometry,
          backgroundColor: present(slices.map(({ background }) => background)),
          data: present(slices.map(({ value }) => value)),
          datalabels: { color: '#fff', font: { size: this.labelsSize() ?? 14 }, formatter: this.formatter() },
        },
      ],
    };
  });
}
