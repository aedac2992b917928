import { Component, booleanAttribute, computed, input } from '@angular/core';
import { ValueControl, provideValueControl } from '../value-control';

/** One number on a scale. */
@Component({
  selector: 'wv-ion-slider',
  providers: [provideValueControl(SliderComponent)],
  templateUrl: './slider.html',
  styleUrl: './slider.css',
  host: {
    '[class]': 'color()',
    '[class.glow]': 'filter()',
    '[class.always]': 'alwaysShowPin() && !isAtEnd()',
    '[style.--knob.px]': 'size()',
    '[style.--share]': 'share()',
    '[attr.aria-label]': 'null',
  },
})
export class SliderComponent extends ValueControl<number | string> {
  readonly name = input<string>(undefined, { alias: 'aria-label' });
  readonly minValue = input(0);
  readonly maxValue = input(100);
  /** Between selectable values, counted from the lower end. */
  readonly step = input(1);
  /** Diameter of the knob in pixels. */
  readonly size = input(16);
  readonly color = input('brand');
  /** A soft glow around a neutral knob. */
  readonly filter = input(false, { transform: booleanAttribute });
  readonly isSwitchedOff = input(false, { alias: 'disabled', transform: booleanAttribute });
  readonly snaps = input(false, { transform: booleanAttribute });
  /** Marks at every step, while the knob snaps. */
  readonly ticks = input(false, { transform: booleanAttribute });
  /** Shows the value above the knob while it is held. */
  readonly pin = input(false, { transform: booleanAttribute });
  readonly alwaysShowPin = input(false, { transform: booleanAttribute });
  readonly pinFormatter = input<(value: number) => string | number>(Math.round);

  protected readonly number = computed(() => Math.min(Math.max(Number(this.value()), this.minValue()), this.maxValue()));
  /** From 0 at the lower end to 1. */
  protected readonly share = computed(() => (this.number() - this.minValue()) / (this.maxValue() - this.minValue() || 1));
  protected readonly isAtEnd = computed(() => [0, 1].includes(this.share()));
  protected readonly marks = computed(() => {
    if (!this.snaps() || !this.ticks()) return [];
    const count = Math.floor((this.maxValue() - this.minValue()) / this.step());
    return Array.from({ length: count + 1 }, (_, index) => (index * this.step()) / (this.maxValue() - this.minValue()));
  });

  constructor() {
    super('');
  }
}
