import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';

/** The way between the calculator and the answers. */
@Component({
  selector: 'lp-how-it-works-navbar',
  imports: [RouterLink, RouterLinkActive, TranslocoPipe],
  template: `
    <nav [attr.aria-label]="'velto_sub_menu_howItWorks' | transloco">
      @for (page of pages; track page.path) {
        <a
          routerLinkActive="active"
          ariaCurrentWhenActive="page"
          [routerLink]="page.path"
          [routerLinkActiveOptions]="{ exact: $first }"
          >{{ page.text | transloco }}</a
        >
      }
    </nav>
  `,
  styleUrl: './how-it-works-navbar.css',
})
export class HowItWorksNavbarComponent {
  protected readonly pages = [
    { path: `/${PATHS.loyalty}/how-it-works`, text: 'velto_how_it_works_calcuator' },
    { path: `/${PATHS.loyalty}/how-it-works/faq`, text: 'velto_how_it_works_faq' },
  ];
}
