import { Component, input } from '@angular/core';
import { type IsActiveMatchOptions, RouterLink, RouterLinkActive } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { TabButtonComponent } from '@wv/design-system/tab-button';

export interface AreaPage {
  readonly path: string;
  /** The key of its name. */
  readonly text: string;
  /** How much it holds; undefined until that is known. */
  readonly count?: number;
}

/**
 * On top of the main pages of an area: its name, and the ways between them. What stands inside is the page's own, beside the name
 * on desktops and below the tabs on phones.
 */
@Component({
  selector: 'st-page-head',
  imports: [RouterLink, RouterLinkActive, TabButtonComponent, TranslocoPipe],
  template: `
    <div class="line">
      <h1 class="sr-only-on-phones">{{ title() | transloco }}</h1>
      <ng-content />
    </div>
    <nav [attr.aria-label]="title() | transloco">
      @for (page of pages(); track page.path) {
        <a
          #link="routerLinkActive"
          wvIonTabButton
          visual="underline"
          routerLinkActive
          [active]="link.isActive"
          [routerLink]="page.path"
          [routerLinkActiveOptions]="wholePath"
          >{{ page.text | transloco }}
          @if ('count' in page) {
            <span class="count num">{{ page.count }}</span>
          }
        </a>
      }
    </nav>
  `,
  styleUrl: './page-head.css',
})
export class PageHeadComponent {
  /** The key of the area's name. */
  readonly title = input.required<string>();
  readonly pages = input.required<readonly AreaPage[]>();

  /** Whatever a page keeps in its address, such as filters. */
  protected readonly wholePath: IsActiveMatchOptions = {
    paths: 'exact',
    queryParams: 'ignored',
    fragment: 'ignored',
    matrixParams: 'ignored',
  };
}
