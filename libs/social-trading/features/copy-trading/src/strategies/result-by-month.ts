import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { readDate } from '@wv/core/util';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { formatIn, withSign } from '@wv/domains/shared/ui';
import type { StrategyStatistics } from './details-records';
import { monthIn } from './month.pipe';

/** In per cent: a month like this has the full tint. */
const STRONG = 8;

/** What each month has brought, as figures on a tint. */
@Component({
  selector: 'st-result-by-month',
  imports: [SkeletonComponent, TranslocoPipe],
  template: `
    <h2>{{ 'strategy_by_month' | transloco }}</h2>
    <div class="window" role="region" tabindex="0" [attr.aria-label]="'strategy_by_month' | transloco">
      <table>
        <thead>
          <tr>
            <th scope="col">%</th>
            @for (month of months; track $index) {
              <th scope="col">{{ month }}</th>
            }
            <th scope="col">{{ 'strategy_year' | transloco }}</th>
          </tr>
        </thead>
        <tbody>
          @for (year of rows(); track year.year) {
            <tr>
              <th class="num" scope="row">{{ year.year }}</th>
              @for (month of year.months; track $index) {
                <td>
                  @if (month; as result) {
                    <div class="month {{ result.tone }}" [style.--tint.%]="result.tint">
                      <span class="num">{{ result.text }}</span>
                    </div>
                  } @else if (!years()) {
                    <wv-ion-skeleton />
                  }
                </td>
              }
              <td>
                <b class="num {{ year.total?.tone }}">{{ year.total?.text }}</b>
              </td>
            </tr>
          }
        </tbody>
      </table>
    </div>
  `,
  styleUrl: './result-by-month.css',
})
export class ResultByMonthComponent {
  /** Undefined until they have been read. */
  readonly years = input.required<StrategyStatistics['months'] | undefined>();
  /** When the strategy began: its years have their place before their results come. */
  readonly since = input<string | null>();

  private readonly language = inject(TranslocoService).getActiveLang();
  protected readonly months = Array.from({ length: 12 }, (_, month) =>
    formatIn(this.language, { month: monthIn(this.language) }).format(new Date(2024, month)),
  );
  protected readonly rows = computed(
    () =>
      this.years()?.map(({ year, months, total }) => ({
        year,
        total: write(total),
        months: months.map((result) => (result === null ? null : write(result))),
      })) ?? yearsSince(this.since()).map((year) => ({ year, total: undefined, months: this.months.map(() => null) })),
  );
}

/** The latest first. */
function yearsSince(date: string | null | undefined): number[] {
  const now = new Date().getFullYear();
  const first = date ? readDate(date).getFullYear() : now;
  return Array.from({ length: now - first + 1 }, (_, at) => now - at);
}

function write(result: number) {
  const text = withSign(result, Math.abs(result).toFixed(1), true);
  const tone = { '+': 'up', '−': 'down' }[text[0]] ?? '';
  return { text, tone, tint: tone && Math.round(Math.min(1, Math.abs(result) / STRONG) * 26) };
}
