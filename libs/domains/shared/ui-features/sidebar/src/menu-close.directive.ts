import { Directive, inject } from '@angular/core';
import { SidebarService } from './sidebar.service';

/** A button that closes the side panel. */
@Directive({ selector: 'button[wvMenuClose]', host: { '(click)': 'sidebar.close()' } })
export class MenuCloseDirective {
  protected readonly sidebar = inject(SidebarService);
}
