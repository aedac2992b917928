import { DestroyRef, Directive, inject } from '@angular/core';
import { FormGroup } from '@angular/forms';
import type { FormlyFieldConfig, FormlyFormOptions } from '@ngx-formly/core';
import { SubscriptionHolderComponent } from '@wv/social-trading/core/shell';

/** A screen with a form that we describe ourselves. Its fields are found by the names in `registry.ts`. */
@Directive()
export abstract class ServerFormBaseComponent extends SubscriptionHolderComponent {
  readonly form = new FormGroup({});
  readonly options: FormlyFormOptions = {};
  formFields: FormlyFieldConfig[] = [];
  /** The answers by the keys of their fields; what it holds at first is what a reset restores. */
  model: Record<string, unknown> = {};

  constructor() {
    super();
    inject(DestroyRef).onDestroy(() => this.options.resetModel?.());
  }

  /** Hands a valid form to `save`; in any other it shows what is wrong. */
  submit(): void {
    if (this.form.valid) this.save();
    else this.form.markAllAsTouched();
  }

  save(): void {}
}
