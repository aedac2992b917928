import { Component, input } from '@angular/core';
import { type Params, RouterLink } from '@angular/router';
import { LoadingComponent } from './loading';

/** A card that may lead somewhere as a whole. */
@Component({
  selector: 'common-card',
  imports: [LoadingComponent, RouterLink],
  template: `
    <a data-test="card" [queryParams]="queryParams()" [replaceUrl]="replaceUrl()" [routerLink]="route() || null">
      <div [class]="'card ' + (customBgClass() || 'bg-background-100') + ' ' + cardContainer()">
        @if (loading()) {
          <common-loading containerClass="bg-background-100 rounded-xl" />
        }
        <div [class]="'body ' + containerClass()"><ng-content /></div>
      </div>
    </a>
  `,
  styleUrl: './card.css',
})
export class CardComponent {
  readonly containerClass = input('p-4');
  readonly customBgClass = input('');
  readonly cardContainer = input('');
  /** Without one the card is no link. */
  readonly route = input('');
  readonly queryParams = input<Params>();
  readonly loading = input(false);
  /** Whether "Back" skips the page that the card is on. */
  readonly replaceUrl = input(true);
}
