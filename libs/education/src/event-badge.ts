import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { EducationBadgeComponent } from './education-badge';
import { type EducationEvent, RegistrationStatusTypes } from './event-records';

/** What is special about an event, if anything. */
@Component({
  selector: 'app-event-badge',
  imports: [BadgeComponent, EducationBadgeComponent, TranslocoPipe],
  template: `
    @if (!event().isPublished) {
      <app-education-badge type="wv-webinars-badge-danger" [size]="20">{{ 'Unpublished' | transloco }}</app-education-badge>
    }
    @switch (event().registrationStatus) {
      @case (Status.AlreadyRegistered) {
        <wv-ion-badge shape="rectangle" [size]="28" tone="good">{{ 'edu_registered' | transloco }}</wv-ion-badge>
      }
      @case (Status.FullyBooked) {
        <wv-ion-badge shape="rectangle" [size]="28" tone="bad">{{ 'edu_fullyBooked' | transloco }}</wv-ion-badge>
      }
      @case (Status.Cancelled) {
        <wv-ion-badge shape="rectangle" [size]="28" tone="quiet">{{ 'edu_cancelled' | transloco }}</wv-ion-badge>
      }
    }
  `,
  styles: ':host { display: flex; gap: var(--spacing-md); } :host:empty { display: none; }',
})
export class EventBadgeComponent {
  readonly event = input.required<EducationEvent>();
  protected readonly Status = RegistrationStatusTypes;
}
