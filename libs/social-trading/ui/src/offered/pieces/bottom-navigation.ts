import { Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationEnd, Router } from '@angular/router';
import { IonTabBar } from '@ionic/angular/ion-tab-bar';
import { TranslocoPipe } from '@jsverse/transloco';
import { NavButtonComponent } from '@wv/design-system/nav-button';
import { AssetsPipe } from '@wv/domains/shared/ui';
import { filter, map } from 'rxjs';

export interface BottomMenuItem {
  /** A translation key. */
  title: string;
  /** The path of its drawing among the application's assets. */
  icon?: string;
  route: string;
  /** A second route under which the item counts as chosen. */
  alternativeRoute?: string;
}

/** The tabs at the lower edge of an application that runs by itself; elsewhere the shell has its own. */
@Component({
  selector: 'common-bottom-navigation',
  imports: [AssetsPipe, IonTabBar, NavButtonComponent, TranslocoPipe],
  template: `
    <ion-tab-bar #bar>
      @for (item of menuItems(); track item.route) {
        <wv-ion-nav-button
          [iconPath]="item.icon ? (item.icon | assets) : ''"
          [label]="item.title | transloco"
          [selected]="isSelected(bar, [item.route, item.alternativeRoute ?? ''])"
          (click)="navigateTo(item.route)"
        />
      }
    </ion-tab-bar>
  `,
})
export class BottomNavigationComponent {
  readonly menuItems = input<readonly BottomMenuItem[]>([]);
  private readonly router = inject(Router);
  private readonly address = toSignal(
    this.router.events.pipe(
      filter((event) => event instanceof NavigationEnd),
      map(({ urlAfterRedirects }) => urlAfterRedirects),
    ),
    { initialValue: this.router.url },
  );

  /** By the page that is open, or by the tab that the bar itself has chosen. */
  isSelected(bar: Pick<IonTabBar, 'selectedTab'> | null, routes: readonly string[]): boolean {
    const path = this.address().split(/[?#]/)[0] ?? '';
    return routes.some((route) => {
      const name = route.replace(/^\/|\/$/g, '');
      return !!name && (name === bar?.selectedTab || `${path}/`.includes(`/${name}/`));
    });
  }

  navigateTo(route: string): void {
    void this.router.navigateByUrl(route.startsWith('/') ? route : `/${route}`);
  }
}
