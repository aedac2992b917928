import { inject } from '@angular/core';
import { InputComponent } from '@wv/design-system/text-input';

type Transform = (text: string) => string;

/** What keyboards offer between whole digits and decimals. */
export const SEPARATOR = /[.,\u066B]/;

/** Adds a step before what the input already does to typed text. The step reads its settings every time. */
export function addInputTransform(step: Transform): void {
  const { inputTransformFn } = inject(InputComponent);
  const next: Transform = inputTransformFn() ?? ((text) => text);
  inputTransformFn.set((text) => next(step(text)));
}
