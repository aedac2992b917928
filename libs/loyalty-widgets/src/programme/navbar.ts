import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { IconComponent } from '@wv/design-system/icon';

/** The way from one page of the loyalty programme to the other. */
@Component({
  selector: 'lp-navbar',
  imports: [IconComponent, RouterLink, RouterLinkActive, TranslocoPipe],
  template: `
    <nav class="finger-room" [attr.aria-label]="'loyalty_title' | transloco">
      @for (page of pages; track page.path) {
        <a
          #link
          class="finger-target"
          routerLinkActive="active"
          ariaCurrentWhenActive="page"
          [routerLink]="page.path"
          [routerLinkActiveOptions]="{ exact: $first }"
          (isActiveChange)="$event && link.scrollIntoView({ block: 'nearest', inline: 'nearest' })"
        >
          <wv-ion-icon [name]="page.icon" [size]="16" />{{ page.text | transloco }}
        </a>
      }
    </nav>
  `,
  styleUrl: './navbar.css',
})
export class NavbarComponent {
  protected readonly pages = [
    { path: `/${PATHS.loyalty}`, icon: 'home', text: 'velto_sub_menu_home' },
    { path: `/${PATHS.loyalty}/dashboard`, icon: 'dashboard', text: 'velto_sub_menu_dashboard' },
    { path: `/${PATHS.loyalty}/how-it-works`, icon: 'how-it-works', text: 'velto_sub_menu_howItWorks' },
  ];
}
