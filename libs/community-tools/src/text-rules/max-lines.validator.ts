import type { ValidatorFn } from '@angular/forms';

export const maxLinesValidator =
  (max: number): ValidatorFn =>
  ({ value }) => {
    const actual = value ? String(value).split('\n').length : 0;
    return actual > max ? { maxLines: { actual, max } } : null;
  };
