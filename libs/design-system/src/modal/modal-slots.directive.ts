import { Directive, ElementRef, afterEveryRender, inject } from '@angular/core';

/** The title of a dialog, which also names its window. */
@Directive({
  selector: '[wv-ion-modal-header], wv-ion-modal-header, [wvIonModalHeader]',
  host: { class: 'wv-ion-modal-header' },
})
export class ModalHeaderDirective {
  constructor() {
    const title = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let given: string | null = null;
    // Translated texts may arrive late or change.
    afterEveryRender(() => {
      const dialog = title.closest('ion-modal')?.shadowRoot?.querySelector('[role="dialog"]');
      const name = title.textContent.trim();
      if (!dialog || given === name || dialog.getAttribute('aria-label') !== given) return;
      dialog.setAttribute('aria-label', (given = name));
    });
  }
}

/** What scrolls when a dialog is higher than the screen. By its second class a sheet knows a scrolling finger from a dragging one. */
@Directive({
  selector: '[wv-ion-modal-content], wv-ion-modal-content, [wvIonModalContent]',
  host: { class: 'wv-ion-modal-content ion-content-scroll-host' },
})
export class ModalContentDirective {}

/** The row of buttons at a dialog's end. */
@Directive({
  selector: '[wv-ion-modal-actions], wv-ion-modal-actions, [wvIonModalActions]',
  host: { class: 'wv-ion-modal-actions' },
})
export class ModalActionsDirective {}
