import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { writeNumber } from '../../figures';

export interface Statistic {
  show: boolean;
  /** The caption's translation key. */
  key: string;
  value: { number: number; digits: number };
  valueClass?: string;
  containerClass?: string;
}

/** One figure with its caption. */
@Component({
  selector: 'common-user-single-statistic',
  imports: [TranslocoPipe],
  template: `
    @if (statistic(); as shown) {
      @if (shown.show) {
        <div [class]="containerClass() || shown.containerClass">
          <small>{{ shown.key | transloco }}</small>
          <b [class]="'num ' + (shown.valueClass ?? '')">{{ write(shown) }}</b>
        </div>
      }
    }
  `,
  styles: `
    div {
      display: grid;
      min-inline-size: 7rem;
    }
    small {
      overflow: hidden;
      color: var(--text-500);
      font: 400 var(--type-xs);
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    b {
      font: 600 var(--type-sm);
    }
  `,
})
export class UserSingleStatisticComponent {
  readonly statistic = input<Statistic>();
  readonly containerClass = input<string>();

  protected write({ value: { number, digits } }: Statistic): string {
    return writeNumber(number, `1.${digits}-${digits}`);
  }
}
