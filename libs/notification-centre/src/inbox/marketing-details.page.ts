import { DatePipe } from '@angular/common';
import { Component, computed, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { IonHeader } from '@ionic/angular/ion-header';
import { SidebarHeaderComponent } from '@wv/domains/shared/ui-features/sidebar';
import type { Notification } from './notification-records';

/** All that a promotion has to say. */
@Component({
  selector: 'app-marketing-notification-details',
  imports: [DatePipe, IonContent, IonHeader, SidebarHeaderComponent],
  template: `
    <ion-header><wv-sidebar-header /></ion-header>
    <ion-content>
      <h1>{{ content().title }}</h1>
      @if (content().date; as date) {
        <time class="num" [attr.datetime]="date">{{ date | date: 'dd/MM/yyyy HH:mm' }}</time>
      }
      @for (section of sections(); track $index) {
        <h2>{{ section.title }}</h2>
        <p>{{ section.body }}</p>
      } @empty {
        <p>{{ content().subtitle }}</p>
      }
    </ion-content>
  `,
  styles: `
    h1 {
      margin-block-end: var(--spacing-md);
      font: 600 var(--type-xl);
    }
    time {
      color: var(--text-500);
      font: 500 var(--type-xs);
    }
    h2 {
      margin-block: var(--spacing-2xl) var(--spacing-xs);
      font: 600 var(--type-sm);
    }
    p {
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
  `,
})
export class MarketingDetailsPage {
  readonly notification = input.required<Notification>();
  protected readonly content = computed(() => this.notification().content);
  protected readonly sections = computed(() =>
    (this.content().subtitleContent ?? []).filter(({ body }) => typeof body === 'string'),
  );
}
