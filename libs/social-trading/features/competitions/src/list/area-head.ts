import { Component, inject } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';
import { type AreaPage, PageHeadComponent } from '@wv/social-trading/ui/frame';

/** On top of the list and of the hall of fame: the way between them. */
@Component({
  selector: 'st-competitions-head',
  imports: [ButtonComponent, IconComponent, PageHeadComponent, TranslocoPipe],
  template: `
    <st-page-head title="competitions_title" [pages]="pages">
      @if (isDesktop()) {
        <button wvIonButton type="button" buttonHierarchy="border" size="40" (click)="explain()">
          <wv-ion-icon slot="start" name="circle-question-mark" [size]="18" />{{ 'competitions_how' | transloco }}
        </button>
      }
    </st-page-head>
  `,
})
export class AreaHeadComponent {
  protected readonly pages: readonly AreaPage[] = [
    { path: `/${PATHS.competitions}`, text: 'competitions_title' },
    { path: `/${PATHS.competitions}/hall-of-fame`, text: 'hall_of_fame_title' },
  ];
  protected readonly isDesktop = inject(BreakpointsService).isDesktopWeb;
  private readonly dialogs = inject(DialogService);

  protected explain(): void {
    const texts = { title: 'competitions_how', content: 'competitions_how_text', discardButtonName: 'competitions_understood' };
    void this.dialogs.openDialog(ConfirmationDialogComponent, { ...texts, showCancelButton: false });
  }
}
