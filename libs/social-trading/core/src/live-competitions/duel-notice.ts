import { Component, inject, input } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';

/** The way into a duel that has begun, for those who are busy elsewhere. */
@Component({
  selector: 'st-duel-notice',
  imports: [RouterLink, TranslocoPipe],
  template: `
    {{ 'competitions_duel_news' | transloco }}
    <a [routerLink]="address()" (click)="toasts.dismiss()">{{ 'competitions_duel_open' | transloco }}</a>
  `,
})
export class DuelNotice {
  readonly address = input.required<string>();
  protected readonly toasts = inject(NotificationController);
}
