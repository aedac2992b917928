import { Component, computed, input } from '@angular/core';

/** A bar that fills from the start side. With a label it is announced; without one, the figure beside it says enough. */
@Component({
  selector: 'wv-ion-progress-bar',
  template: '<div class="progress-fill" [class.animate]="animate()"></div>',
  styleUrl: './progress-bar.css',
  host: {
    '[style.--progress-value]': 'progressValue()',
    '[attr.role]': 'label() ? "progressbar" : null',
    '[attr.aria-label]': 'label() || null',
    '[attr.aria-valuenow]': 'label() ? progressValue() : null',
  },
})
export class ProgressBarComponent {
  /** In per cent. */
  readonly progress = input(0);
  readonly animate = input<unknown>(false);
  readonly label = input<string>();
  protected readonly progressValue = computed(() => String(Math.max(0, Math.min(100, this.progress()))));
}
