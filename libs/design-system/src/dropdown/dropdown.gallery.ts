import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { DropdownComponent } from './dropdown';

const markets = Array.from({ length: 2000 }, (_, index) => `Market ${index + 1}`);

const draw = (colour: string) =>
  `data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1 1"><path fill="${colour}" d="M0 0h1v1H0z"/></svg>`;

@Component({
  selector: 'wv-dropdown-gallery',
  imports: [DropdownComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      <wv-ion-dropdown label="Account" placeholder="Choose an account" textField="name" [data]="accounts" />
      <wv-ion-dropdown label="Account" textField="name" [data]="accounts" [formControl]="chosen" />
      <wv-ion-dropdown floatingLabel size="56" label="Account" textField="name" [data]="accounts" [formControl]="chosen" />
      <wv-ion-dropdown floatingLabel size="56" label="Account" placeholder="Choose an account" [data]="accounts" />
      <wv-ion-dropdown label="Account" textField="name" hint="Money arrives at once" [data]="accounts" [formControl]="wrong" />
      <wv-ion-dropdown label="Account" textField="name" [data]="accounts" [formControl]="disabled" />
      <wv-ion-dropdown
        label="Colour"
        valueField="name"
        textField="name"
        iconField="icon"
        [data]="colours"
        [formControl]="colour"
      />
      <wv-ion-dropdown isSearchEnabled label="Market" placeholder="2,000 options" [data]="markets" />
      <wv-ion-dropdown showLoadMoreButton loadMoreLabel="Show more" label="Market" placeholder="In pages" [data]="markets" />
      <wv-ion-dropdown autoHeightModal showOptionsHeader darkenBackdrop label="Short sheet" textField="name" [data]="accounts" />
    </div>
  `,
})
export default class DropdownGallery {
  protected readonly markets = markets;
  protected readonly accounts = [{ name: 'Main account' }, { name: 'Gold and indices' }, { name: 'September showdown' }];
  protected readonly colours = ['teal', 'crimson', 'gold']
    .map((name) => ({ name, icon: draw(name) }))
    .concat({ name: 'none', icon: 'data:image/svg+xml,broken' });
  protected readonly colour = new FormControl('teal');
  protected readonly chosen = new FormControl(this.accounts[0]);
  protected readonly wrong = new FormControl(null, Validators.required);
  protected readonly disabled = new FormControl({ value: this.accounts[1], disabled: true });

  constructor() {
    this.wrong.markAsTouched();
  }
}
