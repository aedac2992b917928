import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { IconComponent } from '@wv/design-system/icon';
import { ListStateComponent } from '@wv/domains/shared/ui';
import { PanelPageDirective } from '@wv/domains/shared/ui-features/sidebar';
import { EducationAnalyticsService } from './education-analytics.service';
import { EducationDataLayerEvents } from './gtm-events';
import { type LessonTopic, LessonsStore } from './lessons.store';

/** Short lessons for the first steps. */
@Component({
  selector: 'app-lessons',
  imports: [BadgeComponent, IconComponent, ListStateComponent, PanelPageDirective, TranslocoPipe],
  template: `
    <h1>{{ 'edu_lessons' | transloco }}</h1>
    @if (store.topics().length) {
      <ul>
        @for (topic of store.topics(); track topic.id) {
          <li>
            <button type="button" [wvPanelPage]="lesson" [panelPageInputs]="{ topic, store }" (click)="tell(topic)">
              <span class="day"
                ><b class="num">{{ $index + 1 }}</b></span
              >
              <span class="what">
                <b
                  ><bdi>{{ topic.title }}</bdi></b
                >
                <small>{{ topic.description }}</small>
              </span>
              @if (topic.isCompleted) {
                <wv-ion-badge shape="rectangle" tone="good" [size]="28">{{ 'edu_done' | transloco }}</wv-ion-badge>
              }
              <wv-ion-icon name="chevron-right" [size]="20" />
            </button>
          </li>
        }
      </ul>
    } @else {
      <wv-list-state empty="edu_noLessons" [phase]="store.phase()" (refresh)="store.load()" />
    }
  `,
  styleUrls: ['./event-rows.css', './lessons.page.css'],
  providers: [LessonsStore],
})
export class LessonsPage {
  protected readonly store = inject(LessonsStore);
  protected readonly lesson = () => import('./lesson.page').then((page) => page.LessonPage);

  private readonly analytics = inject(EducationAnalyticsService);

  constructor() {
    this.store.load();
  }

  protected tell({ id }: LessonTopic): void {
    this.analytics.sendGoogleTagManagerEvent(EducationDataLayerEvents.QuickStartTopicCardClicked, { topic: id });
  }
}
