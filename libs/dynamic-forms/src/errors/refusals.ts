import type { AbstractControl, ValidationErrors } from '@angular/forms';
import { isSameAnswer } from '../answers';

/** The gateway's refusals of answers. Each holds until its field is edited, whatever else makes the field check itself. */
export class Refusals {
  private readonly refused = new Map<AbstractControl, { value: unknown; errors: ValidationErrors }>();

  /** For the validators of every field with an answer. */
  readonly check = (control: AbstractControl): ValidationErrors | null => {
    const refusal = this.refused.get(control);
    if (refusal && !isSameAnswer(refusal.value, control.value)) this.refused.delete(control);
    return this.refused.get(control)?.errors ?? null;
  };

  isEmpty(): boolean {
    return !this.refused.size;
  }

  add(control: AbstractControl, errors: ValidationErrors): void {
    this.refused.set(control, { value: control.value, errors });
    control.markAsTouched();
    control.updateValueAndValidity();
  }

  clear(): void {
    const controls = [...this.refused.keys()];
    this.refused.clear();
    controls.forEach((control) => control.updateValueAndValidity());
  }
}
