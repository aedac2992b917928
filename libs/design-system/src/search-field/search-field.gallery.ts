import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { SearchComponent } from './search-field';

@Component({
  selector: 'wv-search-field-gallery',
  imports: [ReactiveFormsModule, SearchComponent],
  template: `
    <div class="grid">
      <wv-ion-search label="Search" placeholder="Search" />
      <wv-ion-search label="Search" [formControl]="term" />
      <wv-ion-search label="Search" [formControl]="disabled" />
    </div>
  `,
})
export default class SearchFieldGallery {
  protected readonly term = new FormControl('gold');
  protected readonly disabled = new FormControl({ value: 'gold', disabled: true });
}
