import { Component, inject } from '@angular/core';
import { RouterLink, RouterLinkActive } from '@angular/router';
import { TranslocoPipe } from '@jsverse/transloco';
import { PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { DialogService } from '@wv/design-system/dialog';
import { IconComponent } from '@wv/design-system/icon';
import { TabButtonComponent } from '@wv/design-system/tab-button';
import { ConfirmationDialogComponent } from '@wv/domains/shared/ui';

/** On top of the list and of the hall of fame: the way between them. */
@Component({
  selector: 'st-competitions-head',
  imports: [ButtonComponent, IconComponent, RouterLink, RouterLinkActive, TabButtonComponent, TranslocoPipe],
  template: `
    <div>
      <h1>{{ 'competitions_title' | transloco }}</h1>
      <button wvIonButton type="button" buttonHierarchy="border" size="40" (click)="explain()">
        <wv-ion-icon slot="start" name="circle-question-mark" [size]="18" />{{ 'competitions_how' | transloco }}
      </button>
    </div>
    <nav [attr.aria-label]="'competitions_title' | transloco">
      @for (page of pages; track page.path) {
        <a
          #link="routerLinkActive"
          wvIonTabButton
          visual="underline"
          routerLinkActive
          [active]="link.isActive"
          [routerLink]="page.path"
          [routerLinkActiveOptions]="{ exact: true }"
          >{{ page.text | transloco }}</a
        >
      }
    </nav>
  `,
  styleUrl: './area-head.css',
})
export class AreaHeadComponent {
  protected readonly pages = [
    { path: `/${PATHS.competitions}`, text: 'competitions_title' },
    { path: `/${PATHS.competitions}/hall-of-fame`, text: 'hall_of_fame_title' },
  ];
  private readonly dialogs = inject(DialogService);

  protected explain(): void {
    const texts = { title: 'competitions_how', content: 'competitions_how_text', discardButtonName: 'competitions_understood' };
    void this.dialogs.openDialog(ConfirmationDialogComponent, { ...texts, showCancelButton: false });
  }
}
