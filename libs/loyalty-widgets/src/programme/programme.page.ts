import { Component } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { IconComponent } from '@wv/design-system/icon';

/** The frame around the pages of the loyalty programme, and the way from one to the other. */
@Component({
  selector: 'lp-programme',
  imports: [IconComponent, RouterLink, RouterLinkActive, RouterOutlet, TranslocoPipe],
  template: `
    <h1>{{ 'loyalty_title' | transloco }}</h1>
    <nav [attr.aria-label]="'loyalty_title' | transloco">
      @for (page of pages; track page.path) {
        <a
          routerLinkActive="active"
          ariaCurrentWhenActive="page"
          [routerLink]="page.path"
          [routerLinkActiveOptions]="{ exact: page.path === home }"
        >
          <wv-ion-icon [name]="page.icon" [size]="16" />{{ page.text | transloco }}
        </a>
      }
    </nav>
    <div><router-outlet /></div>
  `,
  styleUrl: './programme.page.css',
})
export class ProgrammePage {
  protected readonly home = `/${PATHS.loyalty}`;
  protected readonly pages = [
    { path: this.home, icon: 'home', text: 'velto_sub_menu_home' },
    { path: `${this.home}/dashboard`, icon: 'dashboard', text: 'velto_sub_menu_dashboard' },
    { path: `${this.home}/how-it-works`, icon: 'how-it-works', text: 'velto_sub_menu_howItWorks' },
  ];
}
