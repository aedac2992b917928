import { Service } from '@angular/core';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { BehaviorSubject } from 'rxjs';

/** Where the client is in the form with steps that is shown now. There is one for the whole page. */
@Service()
export class FormStepperStateService {
  readonly currentStep$ = new BehaviorSubject(0);
  stepsCount?: number;
  isLast = false;
  step?: FormlyFieldConfig;
  isValid = false;

  constructor() {
    this.currentStep$.subscribe((at) => (this.isLast = this.stepsCount === at + 1));
  }

  get stepProps(): FormlyFieldConfig['props'] {
    return this.step?.props;
  }

  next(): void {
    const next = this.currentStep$.value + 1;
    if (next < (this.stepsCount ?? 0)) this.currentStep$.next(next);
  }

  previous(): void {
    const { value } = this.currentStep$;
    if (value > 0) this.currentStep$.next(value - 1);
  }

  reset(): void {
    this.currentStep$.next(0);
  }
}
