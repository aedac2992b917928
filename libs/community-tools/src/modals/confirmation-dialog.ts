import { Component, computed, inject, input } from '@angular/core';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';

/** Asks before something is given up, or only tells of it. Its result has the role "confirm" if the client agreed. */
@Component({
  selector: 'app-confirmation-dialog',
  imports: [ModalComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-modal [primaryButton]="discard()" [secondaryButton]="cancel()">
      <h2 wvIonModalHeader>{{ title() | transloco }}</h2>
      {{ content() | transloco }}
    </wv-ion-modal>
  `,
})
export class ConfirmationDialogComponent {
  /** These are keys of texts. */
  readonly title = input.required<string>();
  readonly content = input.required<string>();
  readonly cancelButtonName = input('community_general_cancel');
  readonly discardButtonName = input('community_general_discard');
  readonly showCancelButton = input(true);

  private readonly texts = inject(TranslocoService);
  protected readonly discard = computed(() => this.texts.translate(this.discardButtonName()));
  protected readonly cancel = computed(() => (this.showCancelButton() ? this.texts.translate(this.cancelButtonName()) : ''));
}
