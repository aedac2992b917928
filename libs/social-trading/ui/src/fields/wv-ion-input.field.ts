import { Component, ElementRef, inject, viewChild } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { getDecimals, moveKeepingFraction, round } from '@qk/trading-math';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { isPhoneShell } from '@wv/core/util';
import type { FieldSize } from '@wv/design-system/field';
import { PasswordComponent } from '@wv/design-system/password';
import { InputComponent } from '@wv/design-system/text-input';
import { IncrementalInputComponent, type Pace } from '@wv/domains/shared/ui';
import { Field } from './field';

interface WvIonInputProps {
  type?: string;
  readonly?: boolean;
  buttonSize?: FieldSize;
  /** "separator.2" for an amount with two decimals. */
  maskPattern?: string;
  /** "currency" and "percentage" show their sign beside the number. */
  inputType?: string;
  /** Stands behind the number, as "USD". */
  unit?: string;
  inputMode?: string;
  /** The step of the buttons; without it there are none. */
  increment?: number;
  min?: number;
  shouldRoundValue?: boolean;
  incrementDisabled?: boolean;
  decrementDisabled?: boolean;
  click?: (field: FormlyFieldConfig, event: Event) => void;
  containerClass?: string;
}

const pace: Pace = { first: 350, every: 150, isAtOnce: true, patience: Infinity };

/** Neither, the minus, the plus, both. */
const blocked: readonly (1 | -1)[][] = [[], [-1], [1], [-1, 1]];

/** In ms: the page takes so long to make room for the keyboard. */
const KEYBOARD = 100;

/** A text, a password, or a number under a mask, with or without buttons to step it. */
@Component({
  selector: 'common-form-wv-ion-input',
  imports: [IncrementalInputComponent, InputComponent, PasswordComponent, ReactiveFormsModule],
  templateUrl: './wv-ion-input.field.html',
  styles: ':host { display: block; }',
  host: { '(window:keyboardDidShow)': 'stayInView()' },
})
export class WvIonInputField extends Field<WvIonInputProps> {
  readonly currencySymbol = '$';

  protected readonly pace = pace;
  protected readonly mover = moveKeepingFraction;

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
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

  protected get size(): FieldSize {
    return this.props.buttonSize ?? this.props.size ?? '40';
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

  getPrefix(): string {
    return this.props.inputType === 'currency' ? this.currencySymbol : '';
  }

  getSuffix(): string {
    return this.props.inputType === 'percentage' ? '%' : '';
  }

  onClick(event: Event): void {
    if (!this.props.click) return;
    this.formControl.markAsDirty();
    this.formControl.markAsTouched();
    this.props.click(this.field, event);
  }

  protected stayInView(): void {
    if (isPhoneShell() && this.host.matches(':focus-within'))
      setTimeout(() => this.host.scrollIntoView({ block: 'center' }), KEYBOARD);
  }

  private get enabledStepper(): IncrementalInputComponent | undefined {
    return this.formControl.disabled ? undefined : this.stepper();
  }
}
