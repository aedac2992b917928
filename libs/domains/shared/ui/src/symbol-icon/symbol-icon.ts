import { Component, Service, computed, inject, input, linkedSignal, output, signal } from '@angular/core';
import { getAssetsPath } from '@wv/core/util';
import { Parts } from '@wv/design-system/part';
import { SettingsStore } from '@wv/domains/shared/data-access';
import { markOf } from './symbol-mark';

/** Reading a flag keeps a phone as busy as drawing the row around it: while the first page opens, all flags wait for its parts. */
@Service()
class Flags {
  readonly areDue = signal(false);

  constructor() {
    inject(Parts).take('pictures', () => this.areDue.set(true));
  }
}

/** The picture of an instrument: its logo, else two flags for a currency pair, else a disc with letters. */
@Component({
  selector: 'wv-symbol-icon',
  templateUrl: './symbol-icon.html',
  styleUrl: './symbol-icon.css',
  host: { slot: 'start', 'aria-hidden': 'true', '[class]': "'size-' + size()", '[style.--size.px]': 'size()' },
})
export class SymbolIconComponent {
  readonly iconURL = input<string>();
  readonly iconDarkURL = input<string>();
  readonly symbolName = input<string>();
  /** In px. */
  readonly size = input<string | number>('32');
  /** Stand on the disc of an instrument that has neither a logo nor a mark of its own. */
  readonly letters = input<string>();
  readonly logoFailed = output();
  private readonly isDarkMode = inject(SettingsStore).isDarkMode;
  protected readonly areFlagsDue = inject(Flags).areDue;
  protected readonly logo = computed(() => (this.isDarkMode() && this.iconDarkURL()) || this.iconURL());
  protected readonly hasFailed = linkedSignal({ source: this.logo, computation: () => false });
  protected readonly mark = computed(() => {
    const letters = this.letters();
    const mark = letters ? { letters } : markOf(this.symbolName() ?? '');
    return 'flags' in mark ? { flags: mark.flags.map((code) => getAssetsPath(`flags/${code}.svg`, 'host')) } : mark;
  });

  protected fail(): void {
    this.hasFailed.set(true);
    this.logoFailed.emit();
  }
}
