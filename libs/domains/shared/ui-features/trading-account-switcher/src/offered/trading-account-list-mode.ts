import { Service, inject } from '@angular/core';
import { BreakpointsService } from '@wv/design-system/breakpoints';

/**
 * How a list of accounts opens: as a page of the stack around it, where there is one and room for it, or as a dialog. Ours is
 * always a dialog.
 */
@Service()
export class TradingAccountListMode {
  private readonly isDesktopWeb = inject(BreakpointsService).isDesktopWeb;

  getMode(stack?: object | null): 'page' | 'modal' {
    return stack && this.isDesktopWeb() ? 'page' : 'modal';
  }

  isPage(stack?: object | null): boolean {
    return this.getMode(stack) === 'page';
  }
}
