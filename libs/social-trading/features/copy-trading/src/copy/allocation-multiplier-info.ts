import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { DialogIds } from '@wv/social-trading/core/shell';
import { SidebarWrapperComponent } from '@wv/social-trading/ui/pieces';

/** What the multiplier of a copy means. The same text answers a frequent question. */
@Component({
  selector: 'common-allocation-multiplier-info',
  imports: [SafeSanitisedHtmlPipe, SidebarWrapperComponent, TranslocoPipe],
  template: `
    <common-sidebar-wrapper title="common.allocationMultiplier" [id]="id">
      <div [innerHTML]="'copy_multiplier_answer' | transloco | safeSanitisedHtml"></div>
    </common-sidebar-wrapper>
  `,
  styles: `
    div {
      color: var(--text-700);
      font: 400 var(--type-sm);
      white-space: pre-line;
    }
  `,
})
export class AllocationMultiplierInfoComponent {
  protected readonly id = DialogIds.ALLOCATION_INFO_DIALOG;
}
