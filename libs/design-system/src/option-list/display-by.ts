import { Pipe, type PipeTransform } from '@angular/core';

/** The text by which an option is shown and found; `field` names the property that holds it. */
export function displayBy(option: unknown, field?: string): string {
  const text = typeof option === 'object' && field ? readField(option, field) : option;
  return typeof text === 'string' ? text : text == null ? '' : JSON.stringify(text);
}

export function readField(option: unknown, field: string): unknown {
  return (option as Record<string, unknown> | null)?.[field];
}

/** Impure, so that it follows changes made inside an option. */
@Pipe({ name: 'displayBy', pure: false })
export class DisplayByPipe implements PipeTransform {
  transform(option: unknown, field?: string): string {
    return displayBy(option, field);
  }
}
