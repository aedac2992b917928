import { Component } from '@angular/core';
import { FieldComponent } from './field';

@Component({
  selector: 'wv-dynamic-form-horizontal-line',
  template: '',
  styles: `
    :host {
      display: block;
      block-size: 1px;
      margin-block: var(--horizontal-divider-margin-top, 0) var(--horizontal--divider-margin-bottom, 0);
      background: var(--horizontal-divider-background, var(--borders-200));
    }
  `,
})
export class HorizontalLineFieldComponent extends FieldComponent {}
