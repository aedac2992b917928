import { Directive, TemplateRef, ViewContainerRef, effect, inject, input } from '@angular/core';
import type { AbstractControl, ValidationErrors } from '@angular/forms';
import type { ErrorMessages } from '../form-errors/error-message';
import { readFirstError } from '../form-errors/first-error';
import { followControl, haveSameErrors } from '../value-control';

/** Renders its template with the message of the control's first error, and nothing while there is no error. */
@Directive({ selector: '[wvFormErrors]' })
export class FormErrorsDirective {
  readonly wvFormErrors = input.required<AbstractControl | null>();
  readonly wvFormErrorsMessages = input<ErrorMessages>();

  constructor() {
    const template = inject<TemplateRef<{ message: string }>>(TemplateRef);
    const place = inject(ViewContainerRef);
    const errors = followControl<ValidationErrors | null>(
      () => this.wvFormErrors(),
      (control) => control.errors,
      { equal: haveSameErrors },
    );
    effect(() => {
      const message = readFirstError(errors(), this.wvFormErrorsMessages());
      place.clear();
      if (message !== null) place.createEmbeddedView(template, { message });
    });
  }

  static ngTemplateContextGuard(_: FormErrorsDirective, _context: unknown): _context is { message: string } {
    return true;
  }
}
