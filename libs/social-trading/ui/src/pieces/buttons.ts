import { Component, input } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent, type ButtonHierarchy, type ButtonSize } from '@wv/design-system/button';
import { IconComponent } from './icon';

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

/** An icon whose place a turning ring takes while something loads. */
@Component({
  selector: 'common-icon-loading',
  imports: [IconComponent],
  template: `
    <common-icon
      [containerClass]="containerClass() + (loading() ? ' turning' : '')"
      [iconClassName]="loading() ? 'far fa-spinner-third icon-size-5' : iconClassName()"
      [style.color]="color()"
    />
  `,
  styles: `
    @media (prefers-reduced-motion: no-preference) {
      :host(.turning) {
        animation: turn 0.9s linear infinite;
      }
    }
  `,
  host: { '[class.turning]': 'loading()', '[attr.aria-busy]': 'loading() || null', style: 'display: inline-flex' },
})
export class IconLoadingComponent {
  readonly iconClassName = input('');
  readonly containerClass = input('');
  readonly color = input<string>();
  readonly loading = input(false);
}
