import { Service } from '@angular/core';
import { FormlyConfig } from '@ngx-formly/core';

/** Does not make a component of each type only to read its default options: ours have none. */
@Service({ autoProvided: false })
export class LeanFormlyConfig extends FormlyConfig {
  override resolveFieldTypeRef(): never {
    return null as never;
  }
}
