import { Component } from '@angular/core';
import { ToggleComponent } from './toggle';

@Component({
  selector: 'wv-toggle-gallery',
  imports: [ToggleComponent],
  template: '<div class="row"><wv-ion-toggle label="Price alerts" /></div>',
})
export default class ToggleGallery {}
