import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { IconComponent } from '@wv/design-system/icon';
import { type ModalButton, ModalComponent, ModalHeaderDirective } from '@wv/design-system/modal';

export interface ErrorModalContent {
  /** The key of the heading; empty for none. */
  header: string;
  /** The keys of its paragraphs. */
  content: readonly string[];
  /** Already translated. */
  action: ModalButton | string;
}

/** For `openDialog`: says what is in the client's way. Its button, with the role "confirm", leads to the remedy. */
@Component({
  selector: 'app-error-modal',
  imports: [IconComponent, ModalComponent, ModalHeaderDirective, TranslocoPipe],
  template: `
    <wv-ion-modal [primaryButton]="modalContent().action">
      <wv-ion-icon name="alert-circle" />
      @if (modalContent().header; as header) {
        <h2 wvIonModalHeader>{{ header | transloco }}</h2>
      }
      @for (text of modalContent().content; track text) {
        <p>{{ text | transloco }}</p>
      }
    </wv-ion-modal>
  `,
  styleUrl: './error-modal.css',
})
export class ErrorModalComponent {
  readonly modalContent = input.required<ErrorModalContent>();
}
