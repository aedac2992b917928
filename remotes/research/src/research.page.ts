import { Component, inject } from '@angular/core';
import { RouterLink, RouterLinkActive, RouterOutlet } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { BrandFeature } from '@wv/domains/shared/config';
import { BrandConfigService } from '@wv/domains/shared/data-access';

/** What surrounds the research pages: the way from one to the other. */
@Component({
  selector: 'rp-research',
  imports: [RouterLink, RouterLinkActive, RouterOutlet, TabButtonComponent, TranslocoPipe],
  template: `
    @if (pages.length > 1) {
      <nav [attr.aria-label]="'research.title' | transloco">
        @for (page of pages; track page.path) {
          <a
            #link="routerLinkActive"
            wvIonTabButton
            visual="underline"
            routerLinkActive
            [active]="link.isActive"
            [routerLink]="page.path"
            >{{ page.text | transloco }}</a
          >
        }
      </nav>
    }
    <router-outlet />
  `,
  styleUrl: './research.page.css',
})
export class ResearchPage {
  protected readonly pages = [
    { path: 'markets/allNews', text: 'research.news' },
    ...(inject(BrandConfigService).isFeatureEnabled(BrandFeature.Analysis)
      ? [{ path: 'analysis', text: 'research.analysis' }]
      : []),
  ];
}
