import type { ElementRef } from '@angular/core';

export function getHtmlInput(host: ElementRef<HTMLElement>, selector: string): HTMLInputElement {
  const input = host.nativeElement.querySelector<HTMLInputElement>(selector);
  if (input) return input;
  throw new Error(`Element matching ${selector} could not be found. Are you sure your control has a name attribute?`);
}
