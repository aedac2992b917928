import { Component } from '@angular/core';
import { ModalHeaderComponent } from './modal-header';

@Component({
  selector: 'raf-modal-header-gallery',
  imports: [ModalHeaderComponent],
  template:
    '<raf-modal-header style="display: block; position: relative" title="Invite your friends">A dialog without a frame of its own</raf-modal-header>',
})
export default class ModalHeaderGallery {}
