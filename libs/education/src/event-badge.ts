import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { BadgeComponent } from '@wv/design-system/badge';
import { type EducationEvent, RegistrationStatusTypes } from './event-records';

/** What is special about an event, if anything. */
@Component({
  selector: 'app-event-badge',
  imports: [BadgeComponent, TranslocoPipe],
  template: `
    @if (!event().isPublished) {
      <wv-ion-badge shape="rectangle" [size]="20" tone="bad">{{ 'Unpublished' | transloco }}</wv-ion-badge>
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
