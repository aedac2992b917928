import { DOCUMENT } from '@angular/common';
import {
  Component,
  ElementRef,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  signal,
} from '@angular/core';
import {
  addDays,
  addMonths,
  addYears,
  endOfMonth,
  endOfWeek,
  isAfter,
  isBefore,
  isSameDay,
  isSameMonth,
  setYear,
  startOfDay,
  startOfMonth,
  startOfWeek,
} from 'date-fns';
import { createDateFormat, yearIn } from '@wv/core/util';
import { type DatePair, isWithin, readLimit } from '../date-validation';
import { IconComponent } from '../icon';

const fromMonday = { weekStartsOn: 1 } as const;

/** Where a key leads from a day; `ahead` is 1, or -1 where the page runs from right to left. */
const moves: Record<string, (day: Date, ahead: number, isFar: boolean) => Date> = {
  ArrowLeft: (day, ahead) => addDays(day, -ahead),
  ArrowRight: (day, ahead) => addDays(day, ahead),
  ArrowUp: (day) => addDays(day, -7),
  ArrowDown: (day) => addDays(day, 7),
  Home: (day) => startOfWeek(day, fromMonday),
  End: (day) => startOfDay(endOfWeek(day, fromMonday)),
  PageUp: (day, _, isFar) => (isFar ? addYears(day, -1) : addMonths(day, -1)),
  PageDown: (day, _, isFar) => (isFar ? addYears(day, 1) : addMonths(day, 1)),
};

/** One month to pick a day from, or the two ends of a period. What is picked stays with its owner. */
@Component({
  selector: 'wv-ion-calendar',
  imports: [IconComponent],
  templateUrl: './calendar.html',
  styleUrl: './calendar.css',
})
export class CalendarComponent {
  readonly selected = input<DatePair>({});
  readonly isRange = input(false);
  readonly minDate = input<Date | string>();
  readonly maxDate = input<Date | string>();
  readonly picked = output<Date>();

  /** The day that the arrow keys start from; its month is the one shown. */
  protected readonly active = linkedSignal<DatePair, Date>({
    source: this.selected,
    computation: ({ start, end }, previous) => {
      const isEnd = previous && [start, end].some((day) => day && isSameDay(day, previous.value));
      return isEnd ? previous.value : this.keepWithin(startOfDay(start ?? new Date()));
    },
  });
  protected readonly hovered = signal<Date | undefined>(undefined);
  protected readonly weeks = computed(() => {
    const first = startOfWeek(startOfMonth(this.active()), fromMonday);
    return [0, 1, 2, 3, 4, 5].map((week) => [0, 1, 2, 3, 4, 5, 6].map((day) => this.describe(addDays(first, 7 * week + day))));
  });
  protected readonly years = computed(() => {
    const [first, last] = this.limits();
    const from = (first ?? addYears(new Date(), -100)).getFullYear();
    const to = (last ?? addYears(new Date(), 20)).getFullYear();
    return Array.from({ length: Math.max(1, to - from + 1) }, (_, index) => from + index);
  });
  protected readonly before = computed(() => startOfMonth(addMonths(this.active(), -1)));
  protected readonly after = computed(() => startOfMonth(addMonths(this.active(), 1)));
  protected readonly hasBefore = computed(() => !this.limits()[0] || !isBefore(endOfMonth(this.before()), this.limits()[0] ?? 0));
  protected readonly hasAfter = computed(() => !this.limits()[1] || !isAfter(this.after(), this.limits()[1] ?? 0));

  private readonly limits = computed(() => [readLimit(this.minDate()), readLimit(this.maxDate())]);
  private readonly injector = inject(Injector);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly language = inject(DOCUMENT).documentElement.lang.replace(/^en$/, 'en-GB') || 'en-GB';
  protected readonly yearLabel = yearIn(this.language);
  protected readonly month = this.createFormat({ month: 'long' });
  protected readonly monthOfYear = this.createFormat({ month: 'long', year: 'numeric' });
  protected readonly weekday = this.createFormat({ weekday: 'long' });
  protected readonly weekdayLetter = this.createFormat({ weekday: 'narrow' });
  protected readonly fullDay = this.createFormat({ weekday: 'long', day: 'numeric', month: 'long', year: 'numeric' });

  protected show(day: Date): void {
    this.active.set(this.keepWithin(day));
  }

  protected showYear(year: string): void {
    this.show(setYear(this.active(), Number(year)));
  }

  protected takeKey(event: KeyboardEvent): void {
    const move = moves[event.key];
    if (!move || event.ctrlKey || event.metaKey || event.altKey) return;
    event.preventDefault();
    this.show(move(this.active(), this.host.matches(':dir(rtl)') ? -1 : 1, event.shiftKey));
    this.hovered.set(this.active());
    afterNextRender(() => this.host.querySelector<HTMLElement>('td [tabindex="0"]')?.focus(), { injector: this.injector });
  }

  protected pick(day: Date): void {
    this.active.set(day);
    this.picked.emit(day);
  }

  private createFormat(parts: Intl.DateTimeFormatOptions) {
    return createDateFormat(this.language, { numberingSystem: 'latn', calendar: 'gregory', ...parts });
  }

  private describe(day: Date) {
    const { start, end } = this.selected();
    const last = end ?? (this.isRange() ? this.hovered() : undefined);
    return {
      day,
      isOpen: isSameMonth(day, this.active()) && isWithin(day, { minDate: this.minDate(), maxDate: this.maxDate() }),
      isActive: isSameDay(day, this.active()),
      isToday: isSameDay(day, new Date()),
      isEnd: [start, end].some((picked) => picked && isSameDay(picked, day)),
      isBetween: !!start && !!last && !isBefore(day, start) && !isAfter(day, last),
    };
  }

  private keepWithin(day: Date): Date {
    const [first, last] = this.limits();
    if (first && isBefore(day, first)) return startOfDay(first);
    return last && isAfter(day, last) ? startOfDay(last) : day;
  }
}
