import { Component, input, output } from '@angular/core';
import { ModalCloseButtonComponent, ModalHeaderDirective } from '@wv/design-system/modal';

/** The title and the cross of a dialog that has no `wv-ion-modal` around it. */
@Component({
  selector: 'raf-modal-header',
  imports: [ModalCloseButtonComponent, ModalHeaderDirective],
  template:
    '<h2 wvIonModalHeader>{{ title() }}</h2><ng-content /><wv-ion-modal-close-button alwaysShow (click)="close.emit()" />',
})
export class ModalHeaderComponent {
  /** Already translated. */
  readonly title = input('');
  readonly close = output();
}
