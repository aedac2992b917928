import { Component, ViewEncapsulation, computed, inject, input, model } from '@angular/core';
import { OnePressDirective } from './one-press.directive';

export type ButtonSize = '24' | '32' | '40' | '48' | '56' | '64';

export type ButtonHierarchy =
  | 'primary'
  | 'border'
  | 'greyVersion'
  | 'black'
  | 'transparentBg'
  | 'green'
  | 'red'
  | 'destructive'
  | 'linkGray'
  | 'linkColor'
  | 'linkLeftAlign'
  | 'borderLeftAlign'
  | 'fullWidthIcon';

/**
 * The look of a native button, link or label. Children with `slot` "start", "end" or "icon-only" are its icons; beside an
 * "icon-only" child the label is only read aloud.
 */
@Component({
  selector: 'button[wvIonButton], a[wvIonButton], label[wvIonButton]',
  template: `
    <span class="wv-ion-button-content">
      <ng-content select="[slot=icon-only]" />
      <ng-content select="[slot=start]" />
      <span class="wv-ion-button-label"><ng-content /></span>
      <ng-content select="[slot=end]" />
    </span>
  `,
  styleUrl: './button.css',
  encapsulation: ViewEncapsulation.None,
  // While `loading`, it shows the turning ring at the same width.
  hostDirectives: [{ directive: OnePressDirective, inputs: ['loading'] }],
  host: {
    '[class]': 'classes()',
    '[class.loading]': 'press.loading()',
    '[style.animation-duration]': 'duration() || "unset"',
  },
})
export class ButtonComponent {
  readonly size = model<ButtonSize>('32');
  readonly buttonHierarchy = model<ButtonHierarchy>('primary');
  /** In ms: a primary button fills up within this time. */
  readonly animationDuration = input<number>();
  protected readonly press = inject(OnePressDirective);
  protected readonly duration = computed(() => {
    const duration = this.animationDuration() ?? 0;
    return duration > 0 ? `${duration}ms` : '';
  });
  protected readonly classes = computed(
    () => `size-${this.size()} ${this.buttonHierarchy()} ${this.duration() ? 'timed-cta' : ''}`,
  );
}
