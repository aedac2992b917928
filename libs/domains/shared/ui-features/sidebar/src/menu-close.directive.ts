import { Directive, inject } from '@angular/core';
import { SidebarService } from './sidebar.service';

/** A button by which clients leave the side panel. */
@Directive({ selector: 'button[wvMenuClose]', host: { '(click)': 'sidebar.leave()' } })
export class MenuCloseDirective {
  protected readonly sidebar = inject(SidebarService);
}
