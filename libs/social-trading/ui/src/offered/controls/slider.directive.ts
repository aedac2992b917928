import { Directive, input } from '@angular/core';

/** A colour as "#rrggbb", from a name, a hexadecimal text or any other way in which CSS writes one. */
export function toHexColour(colour: string): string {
  const context = document.createElement('canvas').getContext('2d');
  if (!context || !colour) return '';
  context.fillStyle = colour;
  return context.fillStyle;
}

/** Colours the knob of a slider, and the ring around it while it is held. */
@Directive({
  selector: '[commonSlider]',
  host: { '[style.--thumb-color]': 'hex()', '[style.--thumb-shadow]': "hex() && '0px 0px 0px 10px ' + hex() + '20'" },
})
export class SliderDirective {
  readonly hex = input('', { alias: 'sliderColor', transform: toHexColour });
}

/** In px, for a knob of 20 px: how long the filled part of the track is, and where the label with the value stands. */
export function sliderGeometry(value: number | null, { min, max, width }: { min: number; max: number; width: number }) {
  if (!value) return { active: 0, label: 0 };
  const share = (value - min) / (max - min);
  return { active: share * (width - 19), label: 10 + share * (width - 21) };
}
