import { Service } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';

/** The mobile kit's way to open dialogs and panels. It comes with the first page that uses it, not with the application. */
@Service()
export class Modals extends ModalController {}
