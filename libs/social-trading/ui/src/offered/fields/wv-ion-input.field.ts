import { Component, viewChild } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { getDecimals, moveKeepingFraction, round } from '@qk/trading-math';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { PasswordComponent } from '@wv/design-system/password';
import { IncrementalInputComponent, type Pace } from '@wv/domains/shared/ui';
import { TextField, type TextProps } from '../../fields/text.field';

interface WvIonInputProps extends TextProps {
  /** The step of the buttons; without it there are none. */
  increment?: number;
  min?: number;
  shouldRoundValue?: boolean;
  incrementDisabled?: boolean;
  decrementDisabled?: boolean;
  click?: (field: FormlyFieldConfig, event: Event) => void;
}

const pace: Pace = { first: 350, every: 150, isAtOnce: true, patience: Infinity };

/** Neither, the minus, the plus, both. */
const blocked: readonly (1 | -1)[][] = [[], [-1], [1], [-1, 1]];

/** A text, a password, or a number under a mask, with or without buttons to step it. */
@Component({
  selector: 'common-form-wv-ion-input',
  imports: [IncrementalInputComponent, PasswordComponent, ReactiveFormsModule, TextField],
  templateUrl: './wv-ion-input.field.html',
  styles: ':host { display: block; }',
})
export class WvIonInputField extends TextField<WvIonInputProps> {
  readonly currencySymbol = '$';

  protected readonly pace = pace;
  protected readonly mover = moveKeepingFraction;

  private readonly stepper = viewChild(IncrementalInputComponent);

  get value(): number {
    return Number(this.formControl.value ?? 0);
  }

  protected get decimals(): number {
    const { increment = 1, maskPattern, shouldRoundValue } = this.props;
    const asked = /\d$/.exec(maskPattern ?? '')?.[0];
    return shouldRoundValue ? 2 : Math.max(getDecimals(increment), Number(asked ?? 2));
  }

  protected get blocked(): readonly (1 | -1)[] {
    const { incrementDisabled, decrementDisabled } = this.props;
    return blocked[Number(!!decrementDisabled) + 2 * Number(!!incrementDisabled)];
  }

  increase(): void {
    this.enabledStepper?.press(1);
  }

  decrease(): void {
    this.enabledStepper?.press(-1);
  }

  onIncreaseHoldStart(press = new MouseEvent('mousedown')): void {
    this.enabledStepper?.hold(1, press);
  }

  onDecreaseHoldStart(press = new MouseEvent('mousedown')): void {
    this.enabledStepper?.hold(-1, press);
  }

  onHoldEnd(): void {
    this.stepper()?.release();
  }

  getRoundedValue(value: number): number {
    return round(value, 2);
  }

  onClick(event: Event): void {
    if (!this.props.click) return;
    this.formControl.markAsDirty();
    this.formControl.markAsTouched();
    this.props.click(this.field, event);
  }

  private get enabledStepper(): IncrementalInputComponent | undefined {
    return this.formControl.disabled ? undefined : this.stepper();
  }
}
