import { Component, computed, effect, input, output, untracked } from '@angular/core';
import { ReactiveFormsModule } from '@angular/forms';
import { DropdownComponent } from '@wv/design-system/dropdown';
import type { FieldSize } from '@wv/design-system/field';
import type { ErrorMessages } from '@wv/design-system/form-errors';
import { provideValueControl } from '@wv/design-system/value-control';
import { BaseControlValueAccessor } from './base-control';
import { KeptAnswer } from './kept-answer';
import type { SelectOption } from './select-option';

/** One choice from a list of values with their texts. */
@Component({
  selector: 'common-select',
  imports: [DropdownComponent, ReactiveFormsModule],
  providers: [provideValueControl(CommonSelectComponent)],
  template: `
    <wv-ion-dropdown
      optionTextOverflow
      valueField="value"
      textField="label"
      [formControl]="control"
      [data]="options()"
      [label]="label()"
      [floatingLabel]="floatingLabel()"
      [placeholder]="placeholder()"
      [required]="required()"
      [size]="size()"
      [footer]="footer()"
      [hint]="hint()"
      [messages]="messages()"
      [modalBreakpoints]="stops()"
      [modalInitialBreakpoint]="stops()[1]"
      (focusout)="leave()"
    />
  `,
  styles: ':host { display: block; }',
  host: { class: 'common-select' },
})
export class CommonSelectComponent extends BaseControlValueAccessor {
  /** Sent with `touched`. */
  readonly id = input('DEFAULT_SELECT');
  readonly options = input<readonly SelectOption[]>([]);
  readonly label = input('');
  readonly placeholder = input('');
  readonly floatingLabel = input(true);
  readonly required = input(false);
  readonly footer = input(true);
  readonly hint = input('');
  readonly messages = input<ErrorMessages>();
  readonly size = input<FieldSize>('40');
  /** Chosen at the start when no option has the form's value. */
  readonly defaultValue = input<unknown>(null);
  /** On phones, whether the list covers the whole screen or half of it. */
  readonly modalCoversFullScreenHeight = input(false);

  // Callers set these; the list is the same with and without them.
  readonly bypassTranslation = input(false);
  readonly isDisabled = input(false);
  readonly hasClearButton = input(false);
  readonly labelClass = input('');

  readonly touched = output<string>();
  readonly changed = output<unknown>();

  protected readonly stops = computed(() => [0, this.modalCoversFullScreenHeight() ? 1 : 0.5]);

  private readonly answer = new KeptAnswer();
  private hasBegun = false;

  constructor() {
    super();
    effect(() => {
      const options = this.options().map(({ value }) => value);
      // A saved answer waits for the options that it may be one of.
      if (options.length || !this.control.value) untracked(() => this.settle(options));
    });
  }

  activate(value: unknown): void {
    this.control.setValue(value);
  }

  private settle(options: readonly unknown[]): void {
    const answer = this.answer.among(options, this.control.value, this.defaultValue());
    const isNew = !this.hasBegun || answer !== this.control.value;
    if (!this.hasBegun) this.subscription = this.control.valueChanges.subscribe((value) => this.take(value));
    this.hasBegun = true;
    if (isNew && answer != null) this.activate(answer);
  }

  protected leave(): void {
    if (this.id()) this.touched.emit(this.id());
  }

  private take(value: unknown): void {
    this.changed.emit(value);
    this.handOn(value);
  }
}
