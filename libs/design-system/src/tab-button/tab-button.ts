import {
  Component,
  ElementRef,
  HostAttributeToken,
  ViewEncapsulation,
  booleanAttribute,
  computed,
  inject,
  input,
} from '@angular/core';

/** One tab of a strip: views of one list, filters, or time frames. A counter pill follows its text. */
@Component({
  selector: 'a[wvIonTabButton], button[wvIonTabButton]',
  template: '<ng-content />',
  styleUrl: './tab-button.css',
  encapsulation: ViewEncapsulation.None,
  host: {
    '[class]': '`tab-${visual()} size-${size()}`',
    '[class.active]': 'active()',
    '[attr.data-counter]': 'badge() || null',
    '[attr.aria-selected]': 'states()["aria-selected"]',
    '[attr.aria-current]': 'states()["aria-current"]',
    '[attr.aria-pressed]': 'states()["aria-pressed"]',
  },
})
export class TabButtonComponent {
  readonly active = input(false, { transform: booleanAttribute });
  readonly size = input<'24' | '28' | '32' | '40'>('32');
  readonly visual = input<'solid-bg' | 'no-bg' | 'solid-grey' | 'underline'>('solid-bg');
  readonly badge = input('');
  private readonly isLink = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.tagName === 'A';
  private readonly role = inject(new HostAttributeToken('role'), { optional: true });

  /** The same fact in the words of the host: a tab is selected, a link current, a button pressed. */
  protected readonly states = computed((): Record<string, unknown> => {
    if (this.role === 'tab') return { 'aria-selected': this.active() };
    if (this.isLink) return { 'aria-current': this.active() ? 'page' : null };
    return this.role ? {} : { 'aria-pressed': this.active() };
  });
}
