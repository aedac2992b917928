import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import {
  DAY_NAMES,
  MAP_DAY_TO_I18N_TOKEN,
  MarketOpenStateService,
  type TradingDay,
} from '@wv/domains/shared/client-trading/data-access';
import { Today, formatClock } from '@wv/domains/shared/ui';
import { isSameDay } from 'date-fns';
import { MarketHoursPipe } from './market-hours.pipe';

/** Whether an instrument can be traded now; a press opens its hours of the coming week, on the client's own clock. */
@Component({
  selector: 'app-trading-hours',
  imports: [IconComponent, MarketHoursPipe, TranslocoPipe],
  template: `
    <details (toggle)="isOpen.set(details.open)" #details>
      <summary>
        <span>{{ 'instrument_hours' | transloco }}</span>
        @let state = market() | marketHours;
        <b>{{ state.text | transloco: state }}</b>
        <wv-ion-icon name="chevron-down" [size]="16" />
      </summary>
      <dl>
        @for (day of week(); track day.text) {
          <div>
            <dt>{{ day.text | transloco }}</dt>
            <dd>
              @for (part of day.hours; track part) {
                <span class="num">{{ part }}</span>
              } @empty {
                {{ 'market_closed' | transloco }}
              }
            </dd>
          </div>
        }
      </dl>
    </details>
  `,
  styleUrl: './trading-hours.css',
})
export class TradingHoursComponent {
  readonly symbolName = input.required<string>();
  private readonly markets = inject(MarketOpenStateService);
  private readonly today = inject(Today).start;
  protected readonly market = this.markets.getSymbolOpenStatus(this.symbolName);
  protected readonly isOpen = signal(false);
  protected readonly week = computed(() => {
    this.today();
    return this.isOpen() ? this.markets.getTradingWeek(this.symbolName()).map(describe) : [];
  });
}

function describe({ start, hours }: TradingDay) {
  // In the night in which clocks change, the next day may begin at 01:00.
  const end = (date: Date) => (isSameDay(date, start) ? formatClock(date) : '24:00');
  return {
    text: MAP_DAY_TO_I18N_TOKEN[DAY_NAMES[start.getDay()]],
    hours: hours.map(({ from, to }) => `${formatClock(from)}–${end(to)}`),
  };
}
