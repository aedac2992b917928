import { Component } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';
import { Field } from '../../fields/field';

/** A note that matters for the fields around it. */
@Component({
  selector: 'common-form-alert',
  imports: [IconComponent],
  template: `
    <div [class]="props.alertType">
      <wv-ion-icon [name]="props.alertType === 'error' ? 'circle-alert' : 'info'" [size]="18" />
      <span>{{ text(props.label, false) }}</span>
    </div>
  `,
  styleUrl: '../../fields/alert.css',
})
export class AlertField extends Field<{ alertType?: 'info' | 'error' }> {}
