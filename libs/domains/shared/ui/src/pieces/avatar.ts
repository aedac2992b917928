import { Component, computed } from '@angular/core';
import { IconComponent } from '@wv/design-system/icon';
import { injectClientName } from '@wv/domains/shared/user';

/** The client's initials, once both names are known. */
@Component({
  selector: 'app-avatar',
  imports: [IconComponent],
  template: `
    @if (!initials()) {
      <wv-ion-icon name="user-01" [size]="20" />
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      inline-size: var(--avatar-size, 32px);
      block-size: var(--avatar-size, 32px);
      border-radius: 50%;
      background: var(--background-1000);
      color: var(--text-0);
      font: 600 var(--type-xs);
      font-size: min(0.75rem, var(--avatar-size, 32px) * 0.375); /* it stays on its disc, however large the texts are */
      text-transform: uppercase;
    }
    /* A drawing, not a text: a button around it is called by its own name. */
    :host([data-initials])::before {
      content: attr(data-initials);
    }
  `,
  host: { 'aria-hidden': 'true', '[attr.data-initials]': 'initials() || null' },
})
export class AvatarComponent {
  private readonly name = injectClientName();
  protected readonly initials = computed(() => {
    const { firstName, lastName } = this.name();
    return firstName && lastName ? [...firstName][0] + [...lastName][0] : '';
  });
}
