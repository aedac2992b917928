import { NgTemplateOutlet } from '@angular/common';
import { Component, ElementRef, TemplateRef, computed, contentChild, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { createResizeObserver } from '@wv/design-system/adaptive-panel';
import { writePercent } from '@wv/domains/shared/ui';
import { map } from 'rxjs';

export const ProgressBarSize = { small: 'small', medium: 'medium' } as const;
export type ProgressBarSize = (typeof ProgressBarSize)[keyof typeof ProgressBarSize];

export interface ProgressOption {
  /** The translation key of its label. */
  key: string;
  /** `number` in per cent of the bar; with `show` that figure stands above the segment in place of the label at its end. */
  value?: { number?: number; show?: boolean };
  /** Colours the segment and its dot in the legend. */
  valueClass?: string;
}

const amounts = new Intl.NumberFormat('en', { maximumFractionDigits: 2 });

/** One segment, from the start of the bar to its own percentage. */
@Component({
  selector: 'common-progress-bar-item',
  imports: [TranslocoPipe],
  template: `
    @if (option().value?.number; as percent) {
      <span [class]="'segment ' + containerClass() + ' ' + (option().valueClass ?? '')" [style.inline-size.%]="percent"></span>
      @if (option().value?.show) {
        <span class="percentage num" [style.inline-size.%]="percent">{{ write(percent) }}</span>
      } @else if (!legend()) {
        <span
          class="end"
          [class.late]="percent > 80"
          [class.low]="isEven()"
          [style.inset-inline]="percent > 80 ? 'auto ' + (100 - percent) + '%' : percent + '% auto'"
        >
          <i></i>{{ option().key | transloco }}
        </span>
      }
    }
  `,
  styleUrl: '../../pieces/progress-bar-item.css',
  host: { '[class]': 'progressBarSize()' },
})
export class ProgressBarItemComponent {
  readonly option = input.required<ProgressOption>();
  readonly containerClass = input('');
  readonly index = input(0);
  /** Of the whole bar, in pixels. */
  readonly progressWidth = input(0);
  readonly progressBarSize = input<ProgressBarSize>(ProgressBarSize.small);
  readonly legend = input(false);
  readonly isAlternatingPosition = input(false);
  /** In pixels. */
  readonly computedWidth = computed(() => (this.progressWidth() * (this.option().value?.number ?? 0)) / 100);
  protected readonly write = writePercent;
  /** The second, fourth … label stands below the bar. */
  protected readonly isEven = computed(() => this.isAlternatingPosition() && this.index() % 2 === 1);
}

/** A thin bar on which each option reaches from the start to its own percentage. */
@Component({
  selector: 'common-progress-bar',
  imports: [NgTemplateOutlet, ProgressBarItemComponent, TranslocoPipe],
  template: `
    <div class="bar">
      @for (option of keyValueOptions(); track $index) {
        <common-progress-bar-item
          [containerClass]="$last ? 'rounded-r-md border-none' : containerClass()"
          [index]="$index"
          [isAlternatingPosition]="true"
          [legend]="legend()"
          [option]="option"
          [progressBarSize]="progressBarSize()"
          [progressWidth]="progressWidth()"
          [style.z-index]="keyValueOptions().length - $index"
        />
      }
    </div>
    @if (legend()) {
      @if (legendTemplate(); as template) {
        <ng-container
          [ngTemplateOutlet]="template"
          [ngTemplateOutletContext]="{ $implicit: remappedKeyValueOptions(), options: remappedKeyValueOptions() }"
        />
      } @else {
        <ul>
          @for (option of remappedKeyValueOptions(); track $index) {
            <li>
              <i [class]="option.valueClass"></i><b class="num">{{ option.computedValue }}</b> {{ option.key | transloco }}
            </li>
          }
        </ul>
      }
    }
  `,
  styleUrl: './progress-bar.css',
  host: { '[class]': 'progressBarSize()' },
})
export class ProgressBarComponent {
  readonly keyValueOptions = input<readonly ProgressOption[]>([]);
  /** The class of all segments but the last. */
  readonly containerClass = input('progress-item');
  /** What 100 % stand for in the legend. */
  readonly total = input<number>();
  readonly legend = input(false);
  readonly progressBarSize = input<ProgressBarSize>(ProgressBarSize.small);
  /** In pixels. */
  readonly progressWidth = toSignal(
    createResizeObserver(inject<ElementRef<HTMLElement>>(ElementRef).nativeElement).pipe(map(({ width }) => width)),
    { initialValue: 0 },
  );
  protected readonly legendTemplate = contentChild(TemplateRef);
  protected readonly remappedKeyValueOptions = computed(() => this.remapKeyValueOptions());

  /** The amount that a percentage stands for. */
  computeOptionValue(percent: number | undefined): string {
    return amounts.format(((percent ?? 0) * (this.total() ?? 0)) / 100 || 0);
  }

  remapKeyValueOptions(): (ProgressOption & { computedValue: string })[] {
    return this.keyValueOptions().map((option) => ({ ...option, computedValue: this.computeOptionValue(option.value?.number) }));
  }
}
