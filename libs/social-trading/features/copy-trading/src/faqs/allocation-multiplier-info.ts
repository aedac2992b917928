import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { AssetsPathPipe, SanitizeHtmlPipe } from '@wv/social-trading/ui/figures';
import { SidebarWrapperComponent } from '@wv/social-trading/ui/pieces';

/** What the multiplier is, as the questions and answers explain it. */
@Component({
  selector: 'common-allocation-multiplier-info',
  imports: [AssetsPathPipe, SanitizeHtmlPipe, SidebarWrapperComponent, TranslocoPipe],
  template: `
    <common-sidebar-wrapper id="allocation-info-dialog" title="common.allocationMultiplier">
      <div [innerHTML]="'copy_faq_multiplier_a' | transloco | assetsPath | sanitizeHTML"></div>
    </common-sidebar-wrapper>
  `,
  styles: `
    div {
      padding: var(--spacing-xl) var(--spacing-2xl);
      font: 400 var(--type-sm);
    }
  `,
})
export class AllocationMultiplierInfoComponent {}
