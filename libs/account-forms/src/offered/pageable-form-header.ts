import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { MenuCloseDirective } from '@wv/domains/shared/ui-features/sidebar';

/**
 * The head of a form in the side panel: the way back from all pages but the first, and the cross. Ours also tells how far the
 * client has come.
 */
@Component({
  selector: 'app-pageable-form-header',
  imports: [ButtonComponent, IconComponent, MenuCloseDirective, TranslocoPipe],
  template: `
    @if (activeSection()) {
      <button wvIonButton type="button" size="24" buttonHierarchy="fullWidthIcon" (click)="goBack.emit()">
        <wv-ion-icon slot="icon-only" name="arrow-left" />{{ 'sidebar_back' | transloco }}
      </button>
    }
    <button wvMenuClose wvIonButton type="button" size="24" buttonHierarchy="fullWidthIcon">
      <wv-ion-icon slot="icon-only" name="x-close" />{{ 'sidebar_close' | transloco }}
    </button>
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      min-block-size: 56px;
    }
    [wvMenuClose] {
      margin-inline-start: auto;
    }
  `,
})
export class PageableFormHeaderComponent {
  /** From 0. */
  readonly activeSection = input<number>();
  readonly goBack = output();
}
