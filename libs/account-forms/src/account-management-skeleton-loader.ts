import { Component, computed, input } from '@angular/core';
import { SkeletonComponent } from '@wv/design-system/skeleton';

const question = ['label', 'field'];

/** The bars of each size from top to bottom. */
const LAYOUTS = {
  small: ['header', 'paragraph-line', 'paragraph-half-line', ...question, ...question],
  medium: ['header', 'paragraph-line', 'paragraph-half-line', ...question, ...question, ...question],
  large: [
    'header',
    'paragraph-line',
    'paragraph-line',
    'paragraph-line',
    'paragraph-line',
    'paragraph-half-line',
    ...question,
    ...question,
    ...question,
  ],
};
export type FormSkeletonSize = keyof typeof LAYOUTS;

/** In place of a form of an account or a profile while it is on its way. */
@Component({
  selector: 'app-account-management-skeleton-loader',
  imports: [SkeletonComponent],
  template: `
    @for (bar of bars(); track $index) {
      <wv-ion-skeleton [class]="bar + '-skeleton'" />
    }
  `,
  styleUrl: './account-management-skeleton-loader.css',
  host: { 'aria-busy': 'true' },
})
export class AccountManagementSkeletonLoaderComponent {
  readonly size = input.required<FormSkeletonSize>();
  protected readonly bars = computed(() => LAYOUTS[this.size()] ?? []);
}
