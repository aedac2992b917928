import { Component, input, output } from '@angular/core';
import { ButtonComponent } from '@wv/design-system/button';
import { DoneKeyDirective } from '@wv/domains/shared/ui';
import { PANEL_PARTS } from '@wv/domains/shared/ui-features/sidebar';

/** A panel that changes one thing about a copy: what stands inside, and the button that sends it. */
@Component({
  selector: 'st-change-frame',
  imports: [...PANEL_PARTS, ButtonComponent, DoneKeyDirective],
  template: `
    <ion-header><wv-sidebar-header [title]="title()" /></ion-header>
    <ion-content>
      <form appDoneKey id="change-copy" (submit)="send()"><ng-content /></form>
      <div class="main-action">
        <ng-content select="[cost]" />
        <button wvIonButton data-sends type="submit" form="change-copy" size="56" [disabled]="disabled()" [loading]="loading()">
          {{ button() }}
        </button>
      </div>
    </ion-content>
  `,
  styles: `
    :host {
      display: contents;
    }
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--spacing-xl);
    }
  `,
})
export class ChangeFrameComponent {
  /** Already translated, as the button's text. */
  readonly title = input.required<string>();
  readonly button = input.required<string>();
  readonly disabled = input(false);
  readonly loading = input(false);
  readonly submitted = output();

  /** False keeps the browser from sending the form itself. */
  protected send(): false {
    if (!this.disabled() && !this.loading()) this.submitted.emit();
    return false;
  }
}
