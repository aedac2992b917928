import { Component } from '@angular/core';
import { ChangePreferredLanguageComponent } from './change-preferred-language';

@Component({
  selector: 'app-change-preferred-language-gallery',
  imports: [ChangePreferredLanguageComponent],
  template: '<div class="side-panel"><app-change-preferred-language class="ion-page" /></div>',
})
export default class ChangePreferredLanguageGallery {}
