import { Component } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { SliderComponent } from '@wv/design-system/slider';
import { SliderDirective } from '../../controls';
import { Field } from '../../fields/field';

interface SliderProps {
  min: number;
  max: number;
  step?: number;
  color?: string;
  /** Shows the value above the knob while it is held. */
  thumbLabel?: boolean;
  /** "percentage", or a plain number. */
  inputType?: string;
}

/** A number on a scale. */
@Component({
  selector: 'common-form-slider',
  imports: [ReactiveFormsModule, SliderComponent, SliderDirective],
  template: `
    <wv-ion-slider
      commonSlider
      data-test="range.input"
      [sliderColor]="props.color ?? ''"
      [class.coloured]="props.color"
      [formControl]="formControl"
      [aria-label]="text(props.label)"
      [size]="20"
      [minValue]="props.min"
      [maxValue]="props.max"
      [step]="props.step ?? 1"
      [pin]="props.thumbLabel && formControl.dirty && !!formControl.value"
      [pinFormatter]="format"
    />
  `,
  styles: `
    :host {
      display: block;
    }
    .coloured {
      --active: var(--thumb-color);
    }
  `,
})
export class SliderField extends Field<SliderProps> {
  protected readonly format = (value: number) => (this.props.inputType === 'percentage' ? `${value}%` : String(value));
}
