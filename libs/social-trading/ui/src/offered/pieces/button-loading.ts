import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent, type ButtonHierarchy, type ButtonSize } from '@wv/design-system/button';

/** A button that shows a turning ring at the same width while its work is under way. */
@Component({
  selector: 'web-ui-button-loading',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    <button
      wvIonButton
      [attr.form]="form() || null"
      [attr.type]="type()"
      [buttonHierarchy]="buttonHierarchy()"
      [disabled]="disabled()"
      [loading]="loading()"
      [size]="size()"
    >
      {{ title() ? (title() | transloco) : '' }}<ng-content />
    </button>
  `,
  styles: 'button { inline-size: 100%; }',
  host: { '[style.pointer-events]': "disabled() || loading() ? 'none' : null", '[attr.title]': 'null' },
})
export class ButtonLoadingComponent {
  /** A translation key. */
  readonly title = input('');
  readonly type = input<'button' | 'submit'>('button');
  /** The id of the form that it sends, if it stands outside. */
  readonly form = input('');
  readonly size = input<ButtonSize>('40');
  readonly buttonHierarchy = input<ButtonHierarchy>('primary');
  readonly loading = input(false);
  readonly disabled = input(false);
}
