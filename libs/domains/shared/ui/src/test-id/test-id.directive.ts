import { Directive, ElementRef, InjectionToken, computed, inject, input } from '@angular/core';
import { environment } from '@wv/core/config';

export type TestIdGenerator = (value: string, element: HTMLElement) => string;

/** Replaces the rule that makes the ids. */
export const TEST_ID_GENERATOR = new InjectionToken<TestIdGenerator>('TEST_ID_GENERATOR');

const normalizeElementId = (text: string): string =>
  text
    .replace(/([a-z\d])([A-Z])/g, '$1-$2')
    .toLowerCase()
    .replace(/[^\p{L}\p{N}]+/gu, '-')
    .replace(/^-|-$/g, '');

/** A field is identified by its name; an element id may be different on each page. */
const createElementId = (element: HTMLElement): string =>
  normalizeElementId(element.getAttribute('formControlName') ?? element.getAttribute('name') ?? '');

const joinIds: TestIdGenerator = (value, element) =>
  [createElementId(element), normalizeElementId(value)].filter(Boolean).join('-');

/** Marks an element for automated checks, in the builds that are checked. */
@Directive({ selector: '[wvTestId]', host: { '[attr.data-testid]': 'testId()' } })
export class TestIdDirective {
  readonly value = input('', { alias: 'wvTestId' });
  private readonly generate = inject(TEST_ID_GENERATOR, { optional: true }) ?? joinIds;
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  protected readonly testId = computed(() => (environment.enableDataTestIds ? this.generate(this.value(), this.element) : null));
}
