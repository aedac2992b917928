import { Directive, computed, input, linkedSignal, signal } from '@angular/core';
import { outputFromObservable, toObservable } from '@angular/core/rxjs-interop';
import { isValueDefined } from '@wv/core/util';
import { distinctUntilChanged, filter } from 'rxjs';
import { formatSameDaySelection } from './periods';

export interface FilterOption {
  /** A translation key. */
  label: string;
  value: string;
  defaultOption?: boolean;
  /** Stands for a period of the client's own: it opens the calendar. */
  triggerDatePicker?: boolean;
}

/** What all filters have in common: the options, the chosen one, and the client's own period. */
@Directive()
export class FilterDirective {
  readonly data = input<readonly FilterOption[]>([]);
  /** The name of the filter: read out by screen readers, and shown while nothing is chosen. A text or a translation key. */
  readonly buttonLabel = input('');

  readonly selected = linkedSignal<readonly FilterOption[], FilterOption | undefined>({
    source: this.data,
    computation: (options, previous) => this.defaultOption() ?? options.find(({ value }) => value === previous?.value?.value),
  });
  /** The dates in the calendar, even while it is open. */
  readonly picked = signal('');
  readonly pickedText = computed(() => formatSameDaySelection(this.picked()));

  private readonly defaultOption = computed(() => this.data().findLast((option) => option.defaultOption));
  /** The one in force before the calendar was opened. */
  private before?: FilterOption;
  /** The period in force: the one in the calendar when it was closed. */
  private readonly period = signal('');
  private readonly value = computed(() => {
    const option = this.selected();
    return option?.triggerDatePicker ? this.period() || undefined : option?.value;
  });
  /** The chosen value or the text of a period, also once for the choice at the start. */
  readonly optionSelected = outputFromObservable(toObservable(this.value).pipe(filter(isValueDefined), distinctUntilChanged()));

  select(option: FilterOption | undefined): void {
    if (!this.selected()?.triggerDatePicker) this.before = this.selected();
    this.selected.set(option);
    if (option?.triggerDatePicker) return;
    this.picked.set('');
    this.period.set('');
  }

  /** The calendar was closed. Without a period, everything stays as it was. */
  settle(): void {
    this.period.set(this.picked());
    if (!this.picked() && this.selected()?.triggerDatePicker) this.select(this.before ?? this.defaultOption());
  }
}
