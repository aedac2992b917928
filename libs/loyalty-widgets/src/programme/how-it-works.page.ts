import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';

/** Explains how coins are earned: by a calculator, and by answers to common questions. */
@Component({
  selector: 'lp-how-it-works',
  imports: [RouterLink, RouterLinkActive, RouterOutlet, TranslocoPipe],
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
    <router-outlet />
  `,
  styleUrl: './how-it-works.page.css',
})
export class HowItWorksPage {
  protected readonly pages = [
    { path: `/${PATHS.loyalty}/how-it-works`, text: 'velto_how_it_works_calcuator' },
    { path: `/${PATHS.loyalty}/how-it-works/faq`, text: 'velto_how_it_works_faq' },
  ];
}
