import { DestroyRef, Directive, effect, inject, untracked } from '@angular/core';
import { FormControl } from '@angular/forms';
import { ValueControl } from '@wv/design-system/value-control';
import type { Subscription } from 'rxjs';

const isEmpty = (value: unknown) => value == null || value === '';

/** A form control made of other controls: its template binds them to `control`, which knows the errors of the form's own. */
@Directive()
export abstract class BaseControlValueAccessor<Value = unknown> extends ValueControl<Value | null> {
  readonly control = new FormControl<Value | null>(null, () => this.errors());
  onChange: (value: Value | null) => void = () => undefined;
  onTouched: () => void = () => undefined;

  private readonly lifetime = inject(DestroyRef);

  constructor() {
    super(null);
    effect(() => {
      const errors = this.errors();
      const isWrong = this.isWrong();
      untracked(() => {
        this.control.setErrors(errors);
        if (isWrong) this.control.markAsTouched();
      });
    });
  }

  /** Subscriptions that are assigned here end with the control. */
  set subscription(subscription: Subscription) {
    this.lifetime.onDestroy(() => subscription.unsubscribe());
  }

  override writeValue(value: Value | null): void {
    this.control.setValue(value);
  }

  override registerOnChange(report: (value: Value | null) => void): void {
    super.registerOnChange(report);
    this.onChange = report;
  }

  override registerOnTouched(markTouched: () => void): void {
    super.registerOnTouched(markTouched);
    this.onTouched = markTouched;
  }

  override setDisabledState(isDisabled: boolean): void {
    super.setDisabledState(isDisabled);
    if (isDisabled) this.control.disable({ emitEvent: false });
    else this.control.enable({ emitEvent: false });
  }

  /** Hands a value to the form. A form that has emptied the control itself, as by a reset, stays untouched. */
  protected handOn(value: Value | null): void {
    if (isEmpty(value) && isEmpty(this.formControl()?.value)) return;
    this.onChange(value);
    this.onTouched();
  }
}
