import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { MultiDropdownComponent } from './multi-dropdown';

@Component({
  selector: 'wv-multi-dropdown-gallery',
  imports: [MultiDropdownComponent, ReactiveFormsModule],
  template: `
    <div class="grid">
      <wv-ion-multi-dropdown label="Markets" placeholder="All markets" [data]="markets" />
      <wv-ion-multi-dropdown size="48" label="Markets" [data]="markets" [formControl]="chosen" />
      <wv-ion-multi-dropdown floatingLabel size="64" label="Markets" [data]="markets" [formControl]="chosen" />
      <wv-ion-multi-dropdown
        isSearchEnabled
        label="At most two"
        maxLengthWarning="Two markets can be chosen"
        [maxLength]="2"
        [data]="markets"
        [formControl]="limited"
      />
      <wv-ion-multi-dropdown label="Markets" [data]="markets" [formControl]="disabled" />
    </div>
  `,
})
export default class MultiDropdownGallery {
  protected readonly markets = ['Forex', 'Metals', 'Indices', 'Energies', 'Shares', 'Crypto'];
  protected readonly chosen = new FormControl(this.markets.slice(0, 3));
  protected readonly limited = new FormControl(this.markets.slice(0, 2));
  protected readonly disabled = new FormControl({ value: this.markets.slice(0, 2), disabled: true });
}
