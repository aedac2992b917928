import { Component, signal } from '@angular/core';
import { TabButtonComponent } from './tab-button';

@Component({
  selector: 'wv-tab-button-gallery',
  imports: [TabButtonComponent],
  template: `
    @for (visual of visuals; track visual) {
      <div class="row">
        @for (tab of ['All', 'Open', 'Closed']; track tab) {
          <button
            wvIonTabButton
            type="button"
            [active]="chosen() === tab"
            [badge]="tab === 'Open' ? '3' : ''"
            [visual]="visual"
            (click)="chosen.set(tab)"
          >
            {{ tab }}
          </button>
        }
        <button wvIonTabButton type="button" disabled [visual]="visual">Later</button>
      </div>
    }
    <div class="row">
      @for (size of sizes; track size) {
        <button wvIonTabButton type="button" active [size]="size">Size {{ size }}</button>
      }
    </div>
  `,
})
export default class TabButtonGallery {
  protected readonly chosen = signal('All');
  protected readonly visuals = ['underline', 'no-bg', 'solid-bg', 'solid-grey'] as const;
  protected readonly sizes = ['24', '28', '32', '40'] as const;
}
