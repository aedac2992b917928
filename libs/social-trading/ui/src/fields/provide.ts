import type { EnvironmentProviders, Provider, Type } from '@angular/core';
import { type ConfigOption, type FieldType, FormlyConfig, provideFormlyCore } from '@ngx-formly/core';
import { GroupField } from './group.field';
import { FieldConfig } from './messages';

/** In the form in which the forms library takes them; each field knows better than the library what it is described by. */
export const listFields = (found: Record<string, Type<unknown>>): ConfigOption['types'] =>
  Object.entries(found).map(([name, component]) => ({ name, component: component as Type<FieldType> }));

/** For a screen that shows a form of few kinds of fields, by the names in `registry.ts`: it brings no code of the others. */
export const provideOnlyFields = (
  types: Record<string, Type<unknown>>,
  ...more: ConfigOption[]
): (Provider | EnvironmentProviders)[] => [
  provideFormlyCore([{ types: listFields({ 'formly-group': GroupField, ...types }) }, ...more]),
  { provide: FormlyConfig, useClass: FieldConfig },
];
