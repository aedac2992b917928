import { Component } from '@angular/core';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { getAssetsPath } from '@wv/core/util';
import { SegmentButtonComponent } from './segment-button';
import { SegmentComponent } from './segment';

@Component({
  selector: 'wv-segment-gallery',
  imports: [ReactiveFormsModule, SegmentButtonComponent, SegmentComponent],
  template: `
    <div class="grid">
      @for (control of controls; track $index) {
        <wv-ion-segment
          [attr.aria-label]="'Order ' + $index"
          [formControl]="control"
          [iconType]="types[$index]"
          [name]="'order-' + $index"
          [size]="$index === 0 ? 32 : 40"
        >
          <wv-ion-segment-button value="market" [iconSrc]="icon('zap')">Market</wv-ion-segment-button>
          <wv-ion-segment-button value="pending" [iconSrc]="icon('clock')">Pending</wv-ion-segment-button>
        </wv-ion-segment>
      }
    </div>
  `,
})
export default class SegmentGallery {
  protected readonly types = [undefined, undefined, 'start', 'iconOnly', undefined];
  protected readonly controls = this.types.map((_, at) => new FormControl({ value: 'market', disabled: at === 4 }));
  protected readonly icon = (name: string) => getAssetsPath(`icons/${name}.svg`, 'host');
}
