import { Component, inject } from '@angular/core';
import { Subscription } from 'rxjs';
import { InputComponent } from '../text-input';
import { AutocompleteOverlayService } from './autocomplete-overlay.service';

const domains = ['example.com', 'example.net', 'example.org'];

@Component({
  selector: 'wv-autocomplete-gallery',
  imports: [InputComponent],
  providers: [AutocompleteOverlayService],
  template: `
    <div class="grid">
      <wv-ion-input #box showLabel label="E-mail" placeholder="Type ann@" (keyup)="suggest(box.input, $event)" />
    </div>
  `,
})
export default class AutocompleteGallery {
  private readonly overlay = inject(AutocompleteOverlayService);
  private shown = Subscription.EMPTY;

  protected suggest(box: HTMLInputElement, { key }: KeyboardEvent): void {
    const [name, domain] = box.value.split('@');
    if (key.length > 1 && key !== 'Backspace') return;
    this.shown.unsubscribe();
    if (domain === undefined) return;
    const matches = domains.filter((known) => known.startsWith(domain)).map((known) => `${name}@${known}`);
    this.shown = this.overlay
      .attachToElement(
        box,
        matches.map((value) => ({ key: value, value })),
      )
      .subscribe(({ value }) => (box.value = value));
  }
}
