import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';

/** The frame around each step of setting up a second factor: the way back, and how far the client has come. */
@Component({
  selector: 'app-mfa-wrapper',
  imports: [...PANEL_PARTS, ProgressBarComponent, TranslocoPipe],
  template: `
    <ion-header>
      <wv-sidebar-header>
        <wv-ion-progress-bar [progress]="progress()" [label]="'logIn_autoLogIn_mfa_progress' | transloco" />
      </wv-sidebar-header>
    </ion-header>
    <ion-content><ng-content /></ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    wv-ion-progress-bar {
      --progress-bar-height: 4px;
      --progress-bar-color: var(--text-brand);
      margin-inline: var(--spacing-lg);
    }
  `,
})
export class MfaWrapperComponent {
  /** In percent. */
  readonly progress = input.required<number>();
}
