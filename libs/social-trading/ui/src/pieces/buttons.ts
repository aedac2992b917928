import { Component, input, output } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent, type ButtonHierarchy, type ButtonSize } from '@wv/design-system/button';
import { IconComponent as SheetIcon } from '@wv/design-system/icon';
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

/** Starts a competition again; the page knows how often that may be. */
@Component({
  selector: 'common-rebuy-button',
  imports: [ButtonComponent, TranslocoPipe],
  template: `
    <button wvIonButton type="button" size="40" [disabled]="isLimitReached()" (click)="reset.emit()">
      @if (isLimitReached()) {
        {{ 'common.socialCompetitionResetTooltipRebuyLimitReached' | transloco }}
      } @else {
        {{ 'socialCompetitions.rebuy' | transloco }}
      }
    </button>
  `,
})
export class RebuyButtonComponent {
  readonly isLimitReached = input(false);
  readonly reset = output();
}

/** The cross of a dialog. */
@Component({
  selector: 'common-dialog-close-button',
  imports: [ButtonComponent, SheetIcon, TranslocoPipe],
  template: `
    <button
      wvIonButton
      type="button"
      size="24"
      buttonHierarchy="fullWidthIcon"
      [class]="closeButtonClass()"
      (click)="closed.emit()"
    >
      <wv-ion-icon slot="icon-only" name="x-close" />{{ 'controls_close' | transloco }}
    </button>
  `,
})
export class DialogCloseButtonComponent {
  readonly closeButtonClass = input('');
  readonly closed = output();
}
