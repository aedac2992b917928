import { Component, type ElementRef, inject, input, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FieldComponent, FieldOptionsDirective, FieldTextDirective, InputFooterComponent } from '../field';
import { IconComponent } from '../icon';
import { injectTranslations } from '../translations';
import { ValueControl, provideValueControl } from '../value-control';

/** A field for search terms. The caller does the searching. */
@Component({
  selector: 'wv-ion-search',
  exportAs: 'wv-ion-search',
  imports: [FieldComponent, FieldTextDirective, IconComponent, InputFooterComponent],
  providers: [provideValueControl(SearchComponent)],
  hostDirectives: [
    {
      directive: FieldOptionsDirective,
      inputs: ['label', 'size', 'placeholder', 'showLabel', 'hint', 'messages', 'footer'],
    },
  ],
  templateUrl: './search-field.html',
  styleUrl: './search-field.css',
  host: { '[class.disabled]': 'disabled()' },
})
export class SearchComponent extends ValueControl<string> {
  readonly type = input('text');
  readonly inputmode = input('text');
  protected readonly options = inject(FieldOptionsDirective);
  protected readonly clearName = toSignal(injectTranslations().clear, { initialValue: '' });
  private readonly box = viewChild.required<ElementRef<HTMLInputElement>>('box');

  constructor() {
    super('');
  }

  clear(): void {
    this.commit('');
  }
  setFocus(): void {
    this.box().nativeElement.focus();
  }
  setBlur(): void {
    this.box().nativeElement.blur();
  }
}
