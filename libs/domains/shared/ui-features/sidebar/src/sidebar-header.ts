import { Component, ElementRef, afterNextRender, inject, input, viewChild } from '@angular/core';
import { IonBackButton } from '@ionic/angular/ion-back-button';
import { IonButtons } from '@ionic/angular/ion-buttons';
import { IonTitle } from '@ionic/angular/ion-title';
import { IonToolbar } from '@ionic/angular/ion-toolbar';
import { TranslocoPipe } from '@jsverse/transloco';
import { getAssetsPath } from '@wv/core/util';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { MenuCloseDirective } from './menu-close.directive';
import { SidebarService } from './sidebar.service';

/**
 * The header of a page in the side panel: the back button, the title or other content, the page's own controls and the cross. The
 * class `left-big-title` on the page's `ion-header` makes the title large.
 */
@Component({
  selector: 'wv-sidebar-header, app-my-wallet-header',
  imports: [ButtonComponent, IconComponent, IonBackButton, IonButtons, IonTitle, IonToolbar, MenuCloseDirective, TranslocoPipe],
  templateUrl: './sidebar-header.html',
  styles: ':host { display: none; }',
})
export class SidebarHeaderComponent {
  readonly title = input<string>();
  /** Desktop web always has the cross. */
  readonly showXbutton = input(true);
  protected readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;
  protected readonly arrow = getAssetsPath('icons/arrow-left.svg', 'host');
  private readonly sidebar = inject(SidebarService);
  private readonly toolbar = viewChild.required(IonToolbar, { read: ElementRef });

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    afterNextRender(() => {
      // The kit arranges a bar only directly inside the page's header region.
      host.after(this.toolbar().nativeElement);
      const region = host.parentElement;
      // And it would call that region the banner of the whole page.
      region?.setAttribute('role', 'none');
      if (!region?.matches('.left-big-title, .left-m-title')) region?.classList.add('left-m-title', 'child');
    });
  }

  protected goBack(press: Event): void {
    press.stopImmediatePropagation(); // before the kit hears of it
    void this.sidebar.leave('back');
  }
}
