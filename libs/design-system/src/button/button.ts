import { Component, ElementRef, ViewEncapsulation, booleanAttribute, computed, inject, input, model } from '@angular/core';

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
  host: {
    '[class]': 'classes()',
    '[class.loading]': 'loading()',
    '[style.animation-duration]': 'duration() || "unset"',
    '[attr.aria-busy]': 'loading() || null',
    '[attr.aria-disabled]': 'loading() || null',
  },
})
export class ButtonComponent {
  readonly size = model<ButtonSize>('32');
  readonly buttonHierarchy = model<ButtonHierarchy>('primary');
  /** Shows the turning ring at the same width, and lets no click through. */
  readonly loading = input(false, { transform: booleanAttribute });
  /** In ms: a primary button fills up within this time. */
  readonly animationDuration = input<number>();
  protected readonly duration = computed(() => {
    const duration = this.animationDuration() ?? 0;
    return duration > 0 ? `${duration}ms` : '';
  });
  protected readonly classes = computed(
    () => `size-${this.size()} ${this.buttonHierarchy()} ${this.duration() ? 'timed-cta' : ''}`,
  );

  constructor() {
    // While capturing, the button hears a click before the page does.
    inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener(
      'click',
      (event) => {
        if (!this.loading()) return;
        event.preventDefault();
        event.stopImmediatePropagation();
      },
      { capture: true },
    );
  }
}
