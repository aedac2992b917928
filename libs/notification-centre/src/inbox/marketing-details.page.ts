import { Component, computed, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { BadgeComponent } from '@wv/design-system/badge';
import { ButtonComponent } from '@wv/design-system/button';
import { DatePipe } from '@wv/domains/shared/ui';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';
import { injectLeaveFor } from './leave-for';
import type { Notification } from './notification-records';
import { namedPage } from './plan-opening';

/** All that a promotion has to say. */
@Component({
  selector: 'app-marketing-notification-details',
  imports: [...PANEL_PARTS, BadgeComponent, ButtonComponent, DatePipe, TranslocoPipe],
  template: `
    <ion-header><wv-sidebar-header /></ion-header>
    <ion-content>
      <h1 dir="auto">{{ content().title }}</h1>
      @if (content().date; as date) {
        <wv-ion-badge shape="rectangle" tone="quiet" [size]="20">
          <time class="num" [attr.datetime]="date">{{ date | date: 'dd/MM/yyyy HH:mm' }}</time>
        </wv-ion-badge>
      }
      @if (content().image; as address) {
        <img #picture alt="" [src]="address" (error)="picture.hidden = true" />
      }
      @for (section of sections(); track $index) {
        <h2 dir="auto">{{ section.title }}</h2>
        <p dir="auto">{{ section.body }}</p>
      } @empty {
        <p dir="auto">{{ content().subtitle }}</p>
      }
      @if (content().action?.text; as text) {
        <div class="main-action">
          <button wvIonButton type="button" size="56" id="notification-promotional-details-submit-button" (click)="follow()">
            {{ text | transloco }}
          </button>
        </div>
      }
    </ion-content>
  `,
  styles: `
    wv-ion-badge {
      align-self: start;
    }
    img {
      inline-size: 100%;
      block-size: 200px;
      margin-block-start: var(--spacing-xl);
      border-radius: var(--radius-xl);
      object-fit: cover;
    }
    h1 {
      margin-block-end: var(--spacing-md);
      font: 600 var(--type-xl);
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
  private readonly leaveFor = injectLeaveFor();

  protected async follow(): Promise<void> {
    await this.leaveFor(namedPage(this.content()) ?? PATHS.promotions);
  }
}
