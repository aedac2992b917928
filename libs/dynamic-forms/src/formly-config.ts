import { InjectionToken, Service, inject } from '@angular/core';
import { type ConfigOption, FormlyConfig } from '@ngx-formly/core';

/** Types of fields that a screen's own mapping of elements names, beside those that every form knows. */
export const FURTHER_FIELDS = new InjectionToken<ConfigOption>('further fields');

/** Does not make a component of each type only to read its default options: ours have none. */
@Service({ autoProvided: false })
export class LeanFormlyConfig extends FormlyConfig {
  constructor() {
    super();
    this.addConfig(inject(FURTHER_FIELDS, { optional: true }) ?? {});
  }

  override resolveFieldTypeRef(): never {
    return null as never;
  }
}
