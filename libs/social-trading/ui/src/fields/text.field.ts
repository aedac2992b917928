import { Component, ElementRef, inject } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { isPhoneShell } from '@wv/core/util';
import type { FieldSize } from '@wv/design-system/field';
import { InputComponent } from '@wv/design-system/text-input';
import { Field } from './field';

export interface TextProps {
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
  containerClass?: string;
}

/** In ms: the page takes so long to make room for the keyboard. */
const KEYBOARD = 100;

/** A text, or a number under a mask. */
@Component({
  selector: 'common-form-text',
  imports: [InputComponent, ReactiveFormsModule],
  template: `
    <wv-ion-input
      floatingLabel
      dropSpecialCharacters
      [class]="props.containerClass"
      [formControl]="formControl"
      [label]="props.label ?? ''"
      [placeholder]="text(props.placeholder)"
      [type]="props.type ?? 'text'"
      [inputmode]="props.inputMode ?? 'text'"
      [maskPattern]="props.maskPattern"
      [prefix]="getPrefix()"
      [currencyLabel]="props.unit || getSuffix()"
      [readonly]="props.readonly"
      [size]="size"
      [footer]="props.footer"
      [hint]="hint"
      [messages]="messages"
    />
  `,
  styles: ':host { display: block; }',
  host: { '(window:keyboardDidShow)': 'stayInView()' },
})
export class TextField<Props extends TextProps = TextProps> extends Field<Props> {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  protected get size(): FieldSize {
    return this.props.buttonSize ?? this.props.size ?? '40';
  }

  getPrefix(): string {
    return this.props.inputType === 'currency' ? '$' : '';
  }

  getSuffix(): string {
    return this.props.inputType === 'percentage' ? '%' : '';
  }

  protected stayInView(): void {
    if (isPhoneShell() && this.host.matches(':focus-within'))
      setTimeout(() => this.host.scrollIntoView({ block: 'center' }), KEYBOARD);
  }
}
