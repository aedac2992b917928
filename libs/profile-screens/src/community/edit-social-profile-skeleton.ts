import { Component } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';

/** Picture, name and text of the profile that is coming. */
@Component({
  selector: 'app-edit-social-profile-skeleton',
  imports: [SkeletonComponent],
  template: `
    <wv-ion-skeleton class="picture" />
    <wv-ion-skeleton class="label" />
    <wv-ion-skeleton class="name" />
    <wv-ion-skeleton class="label" />
    <wv-ion-skeleton class="about" />
    <wv-ion-skeleton class="button" />
  `,
  styles: `
    :host {
      display: grid;
      grid-template-rows: repeat(5, auto) 1fr;
      gap: var(--spacing-md);
      min-block-size: 100%;
    }
    wv-ion-skeleton {
      --skeleton-border-radius: var(--radius-lg);
    }
    .picture {
      inline-size: 112px;
      block-size: 112px;
      margin-inline: auto;
      margin-block: var(--spacing-md) var(--spacing-lg);
      --skeleton-border-radius: var(--radius-full);
    }
    .label {
      inline-size: 30%;
      block-size: 12px;
    }
    .name {
      block-size: 56px;
      margin-block-end: var(--spacing-xl);
    }
    .about {
      block-size: 112px;
    }
    .button {
      block-size: 56px;
      margin-block-start: var(--spacing-xl);
    }
    @media (width <= 64em) {
      .button {
        align-self: end;
      }
    }
  `,
})
export class EditSocialProfileSkeletonComponent {}
