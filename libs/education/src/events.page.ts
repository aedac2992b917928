import { Component, computed, inject, signal } from '@angular/core';
import { FormsModule } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { DropdownComponent } from '@wv/design-system/dropdown';
import { IconComponent } from '@wv/design-system/icon';
import { ListStateComponent, formatIn } from '@wv/domains/shared/ui';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { EventBadgeComponent } from './event-badge';
import type { EducationEvent } from './event-records';
import { EventsStore } from './events.store';

/** Values that no event has. */
const ANY = '';
const ONLINE = 'online';

/** The agenda of one kind of event: month by month, narrowed by month and place. */
@Component({
  selector: 'app-events',
  imports: [
    DropdownComponent,
    EventBadgeComponent,
    FormsModule,
    IconComponent,
    ListStateComponent,
    PanelPageDirective,
    TranslocoPipe,
  ],
  templateUrl: './events.page.html',
  styleUrl: './events.page.css',
  providers: [EventsStore],
})
export class EventsPage {
  protected readonly store = inject(EventsStore);
  private readonly texts = inject(TranslocoService);
  private readonly language = this.texts.getActiveLang();
  private readonly monthFormat = formatIn(this.language, { month: 'long', year: 'numeric' });
  private readonly weekdayFormat = formatIn(this.language, { weekday: 'short' });
  private readonly clock = formatIn('en', { hour: '2-digit', minute: '2-digit' });

  protected readonly selectedMonth = signal(ANY);
  protected readonly selectedLocation = signal(ANY);
  protected readonly months = computed(() => [
    { text: this.texts.translate('edu_allMonths'), value: ANY },
    ...[...new Set(this.store.events().map((event) => this.monthOf(event)))].map((month) => ({ text: month, value: month })),
  ]);
  protected readonly locations = computed(() => [
    { text: this.texts.translate('edu_everywhere'), value: ANY },
    { text: this.texts.translate('edu_online'), value: ONLINE },
    ...this.store.locations().map((place) => ({ text: place, value: place })),
  ]);
  protected readonly groups = computed(() => {
    const [month, place] = [this.selectedMonth(), this.selectedLocation()];
    const events = this.store
      .events()
      .filter((event) => !month || this.monthOf(event) === month)
      .filter(({ location }) => !place || (location ?? ONLINE) === place);
    return [...new Set(events.map((event) => this.monthOf(event)))].map((name) => ({
      name,
      events: events.filter((event) => this.monthOf(event) === name),
    }));
  });

  protected readonly details = () => import('./event-details.page').then((page) => page.EventDetailsPage);

  constructor() {
    this.store.load();
  }

  protected describe({ startDate, location, instructor }: EducationEvent) {
    const date = new Date(startDate);
    return {
      day: date.getDate(),
      weekday: this.weekdayFormat.format(date),
      about: [instructor.instructorName, location, this.clock.format(date)].filter(Boolean).join(', '),
    };
  }

  private monthOf({ startDate }: EducationEvent): string {
    return this.monthFormat.format(new Date(startDate));
  }
}
