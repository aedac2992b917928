import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { CheckboxComponent } from './checkbox';
import { CheckboxGroupComponent } from './checkbox-group';

@Component({
  selector: 'wv-checkbox-gallery',
  imports: [CheckboxComponent, CheckboxGroupComponent, ReactiveFormsModule],
  template: `
    @for (size of sizes; track size) {
      <div class="row">
        <wv-ion-checkbox label="Off" [size]="size" />
        <wv-ion-checkbox label="On" [size]="size" [formControl]="on" />
        <wv-ion-checkbox label="Some" [size]="size" [indeterminate]="true" />
        <wv-ion-checkbox label="Disabled" [size]="size" [formControl]="disabled" />
        <wv-ion-checkbox label="Icon only" [style]="'icon-only'" [size]="size" [formControl]="on" />
      </div>
    }
    <div class="grid">
      <wv-ion-checkbox
        label="I have read the <a href='#terms'>terms</a> and agree to them"
        subLabel="You can withdraw your consent at any time"
      />
      <wv-ion-checkbox-group aria-label="Experience" hint="Choose all that apply" [options]="options" [formControl]="chosen" />
    </div>
  `,
})
export default class CheckboxGallery {
  protected readonly sizes = [16, 20] as const;
  protected readonly on = new FormControl(true);
  protected readonly disabled = new FormControl({ value: true, disabled: true });
  protected readonly options = [
    { key: 'forex', value: 'Forex' },
    { key: 'metals', value: 'Metals' },
    { key: 'shares', value: 'Shares' },
  ];
  protected readonly chosen = new FormControl(['forex']);
}
