import { Component, input } from '@angular/core';

/** Covers the area that is loading. The message and any content appear below the ring. */
@Component({
  selector: 'wv-ion-spinner',
  template: `
    <span class="spinner"></span>
    <div class="message-container">
      @if (message()) {
        <span>{{ message() }}</span>
      }
      <ng-content />
    </div>
  `,
  styleUrl: './spinner.css',
  host: { role: 'status' },
})
export class SpinnerComponent {
  readonly message = input('');
}
