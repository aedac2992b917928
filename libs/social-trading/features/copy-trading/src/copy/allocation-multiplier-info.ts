import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AssetsPathPipe, SanitizeHtmlPipe } from '@wv/social-trading/ui/figures';
import { SidebarWrapperComponent } from '@wv/social-trading/ui/pieces';

/** What the multiplier of a copy means. The same text answers a frequent question. */
@Component({
  selector: 'common-allocation-multiplier-info',
  imports: [AssetsPathPipe, SanitizeHtmlPipe, SidebarWrapperComponent, TranslocoPipe],
  template: `
    <common-sidebar-wrapper title="common.allocationMultiplier" id="allocation-info-dialog">
      <div class="markup" [innerHTML]="'copy_multiplier_answer' | transloco | assetsPath | sanitizeHTML"></div>
    </common-sidebar-wrapper>
  `,
  styles: `
    div {
      color: var(--text-700);
      font: 400 var(--type-sm);
    }
  `,
})
export class AllocationMultiplierInfoComponent {}
