import { Directive, TemplateRef, ViewContainerRef, computed, effect, inject, input, isDevMode } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { followControl } from '../value-control';
import { ErrorMessages, WV_ERROR_MESSAGES, formatFirstError } from './error-message';

/** Renders its template with the message of the control's first error, and nothing while there is no error. */
@Directive({ selector: '[wvFormErrors]' })
export class FormErrorsDirective {
  readonly wvFormErrors = input.required<AbstractControl | null>();
  readonly wvFormErrorsMessages = input<ErrorMessages>();
  private readonly errors = followControl(
    () => this.wvFormErrors(),
    (control) => control.errors,
    (now, before) => now === before || JSON.stringify(now) === JSON.stringify(before),
  );
  private readonly messages = computed(() => ({ ...WV_ERROR_MESSAGES, ...this.wvFormErrorsMessages() }));

  constructor() {
    const template = inject<TemplateRef<{ message: string }>>(TemplateRef);
    const place = inject(ViewContainerRef);
    effect(() => {
      const errors = this.errors();
      const message = errors && this.format(errors);
      place.clear();
      if (message !== null) place.createEmbeddedView(template, { message });
    });
  }

  static ngTemplateContextGuard(_: FormErrorsDirective, _context: unknown): _context is { message: string } {
    return true;
  }

  private format(errors: NonNullable<AbstractControl['errors']>): string {
    try {
      return formatFirstError(errors, this.messages());
    } catch (slip) {
      if (isDevMode()) console.error(slip);
      return '';
    }
  }
}
