import { Component, type Type, inject } from '@angular/core';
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
  selector: 'wv-terms-dialog',
  imports: [ModalComponent, ModalHeaderDirective],
  template: `
    <wv-ion-modal primaryButton="Agree">
      <h2 wvIonModalHeader>Terms of the bonus</h2>
      @for (paragraph of paragraphs; track paragraph) {
        <p>{{ paragraph }}. What is longer than the screen scrolls between the title's corner and the buttons.</p>
      }
    </wv-ion-modal>
  `,
})
class TermsDialog {
  protected readonly paragraphs = Array.from({ length: 40 }, (_, at) => at + 1);
}

@Component({
  selector: 'wv-modal-gallery',
  imports: [ButtonComponent, ClosePositionsDialog],
  template: `
    <div style="box-shadow: var(--shadow-3xl); border-radius: var(--radius-2xl)"><wv-close-positions-dialog /></div>
    <br />
    <div class="row">
      <button wvIonButton type="button" size="40" buttonHierarchy="border" (click)="open(short)">Open as a dialog</button>
      <button wvIonButton type="button" size="40" buttonHierarchy="border" (click)="open(long)">Open a long one</button>
    </div>
  `,
})
export default class ModalGallery {
  private readonly dialogs = inject(DialogService);

  protected readonly short = ClosePositionsDialog;
  protected readonly long = TermsDialog;

  protected async open(dialog: Type<unknown>): Promise<void> {
    await this.dialogs.openDialog(dialog);
  }
}
