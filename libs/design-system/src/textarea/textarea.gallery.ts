import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { TextareaComponent } from './textarea';

@Component({
  selector: 'wv-textarea-gallery',
  imports: [ReactiveFormsModule, TextareaComponent],
  template: `
    <div class="grid">
      <wv-ion-textarea label="Your question" [formControl]="question" />
      <wv-ion-textarea label="Comment" hideLabel placeholder="What could be better?" hint="At most 500 letters" resize />
    </div>
  `,
})
export default class TextareaGallery {
  protected readonly question = new FormControl('My withdrawal from Friday has not arrived yet.');
}
