import { Component, inject } from '@angular/core';
import { ButtonComponent } from '../button';
import { DialogService } from '../dialog';
import { ModalComponent } from './modal';
import { ModalHeaderDirective } from './modal-slots.directive';

@Component({
  selector: 'wv-close-positions-dialog',
  imports: [ModalComponent, ModalHeaderDirective],
  template: `
    <wv-ion-modal primaryButton="Close all" secondaryButton="Keep them open">
      <h2 wvIonModalHeader>Close all four positions?</h2>
      <p>
        They close at the next price. The result now is <span class="num" style="color: var(--price-positive)">+€83.56</span>.
      </p>
    </wv-ion-modal>
  `,
})
class ClosePositionsDialog {}

@Component({
  selector: 'wv-modal-gallery',
  imports: [ButtonComponent, ClosePositionsDialog],
  template: `
    <div style="box-shadow: var(--shadow-3xl); border-radius: var(--radius-2xl)"><wv-close-positions-dialog /></div>
    <br />
    <button wvIonButton type="button" size="40" buttonHierarchy="border" (click)="open()">Open as a dialog</button>
  `,
})
export default class ModalGallery {
  private readonly dialogs = inject(DialogService);

  protected async open(): Promise<void> {
    await this.dialogs.openDialog(ClosePositionsDialog);
  }
}
