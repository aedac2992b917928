import { Component, input } from '@angular/core';

/** Stands in place of the small price chart while its data is on its way. */
@Component({
  selector: 'wv-mini-chart-widget-skeleton-loader',
  template: `
    <svg
      viewBox="0 0 212 67"
      preserveAspectRatio="xMaxYMax"
      fill="none"
      aria-hidden="true"
      [attr.width]="width()"
      [attr.height]="height()"
    >
      <path
        fill="var(--background-300)"
        fill-opacity="0.3"
        d="M0 67V46l14-7 13 5 15-13 14 6 16-17 13 9 15-5 14 8 16-15 13 4 15-13 14 7 16-10 13 5 11-10v67Z"
      />
    </svg>
  `,
})
export class MiniChartSkeletonLoaderComponent {
  /** In pixels, as the height. */
  readonly width = input(212);
  readonly height = input(70);
}
