import { Component, computed, inject } from '@angular/core';
import { InfoService } from './info.service';

/** Whom to write to: the brand's support, as a link. */
@Component({
  selector: 'app-support-address',
  providers: [InfoService],
  template: `
    @if (address(); as address) {
      <a [href]="link()">{{ address }}</a>
    }
  `,
  styles: `
    a {
      color: var(--text-brand);
      font-weight: 600;
    }
  `,
})
export class SupportAddressComponent {
  private readonly info = inject(InfoService);
  protected readonly address = computed(() => this.info.getSupportEmail());
  /** Nothing in the address can add recipients or a text of its own. */
  protected readonly link = computed(() => `mailto:${encodeURIComponent(this.address()).replace('%40', '@')}`);
}
