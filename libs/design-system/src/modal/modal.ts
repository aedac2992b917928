import { NgComponentOutlet, NgTemplateOutlet } from '@angular/common';
import { Component, type Injector, type TemplateRef, type Type, booleanAttribute, computed, input } from '@angular/core';
import { ButtonComponent, ModalButtonAutosizeDirective } from '../button';
import { modalButtonAttribute } from './modal-button';
import { ModalCloseButtonComponent } from './modal-close-button';
import { ModalCloseDirective } from './modal-close.directive';
import { ModalActionsDirective, ModalContentDirective } from './modal-slots.directive';

/** The inside of a dialog: corner cross, body and up to two buttons. Only the role "confirm" of its result is a yes. */
@Component({
  selector: 'wv-ion-modal',
  imports: [
    ButtonComponent,
    ModalActionsDirective,
    ModalButtonAutosizeDirective,
    ModalCloseButtonComponent,
    ModalCloseDirective,
    ModalContentDirective,
    NgComponentOutlet,
    NgTemplateOutlet,
  ],
  templateUrl: './modal.html',
  host: { class: 'wv-ion-modal' },
})
export class ModalComponent {
  readonly contentTemplateRef = input<TemplateRef<unknown>>();
  readonly componentRef = input<Type<unknown>>();
  readonly componentInputs = input<Record<string, unknown>>();
  readonly componentInjector = input<Injector>();
  readonly alwaysShowCloseButton = input(false, { transform: booleanAttribute });
  readonly primaryButton = input(undefined, { transform: modalButtonAttribute });
  readonly secondaryButton = input(undefined, { transform: modalButtonAttribute });

  protected readonly actions = computed(() =>
    [
      { button: this.secondaryButton(), hierarchy: 'border', role: 'cancel' } as const,
      {
        button: this.primaryButton(),
        hierarchy: this.primaryButton()?.isFinal ? 'destructive' : 'primary',
        role: 'confirm',
      } as const,
    ].flatMap(({ button, ...look }) => (button ? [{ ...button, ...look }] : [])),
  );
}
