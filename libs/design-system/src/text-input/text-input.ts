import { Component, ElementRef, booleanAttribute, computed, inject, input, output, viewChild } from '@angular/core';
import { FieldComponent, FieldInputDirective, FieldOptionsDirective, InputFooterComponent } from '../field';
import { ValueControl, provideValueControl } from '../value-control';

const leftToRightModes = ['decimal', 'numeric', 'tel', 'email', 'url'];

/** A field for one line of text or for an amount. */
@Component({
  selector: 'wv-ion-input',
  imports: [FieldComponent, FieldInputDirective, InputFooterComponent],
  providers: [provideValueControl(InputComponent)],
  hostDirectives: [
    {
      directive: FieldOptionsDirective,
      inputs: ['label', 'size', 'placeholder', 'showLabel', 'floatingLabel', 'hint', 'messages', 'footer'],
    },
  ],
  templateUrl: './text-input.html',
  styles: ':host { display: block; }',
})
export class InputComponent extends ValueControl<string> {
  readonly inputId = input<string>();
  readonly type = input('text');
  readonly inputmode = input('text');
  readonly autocomplete = input<string>();
  readonly readonly = input(false, { transform: booleanAttribute });

  readonly blur = output<FocusEvent>();
  readonly focus = output<FocusEvent>();
  readonly keydown = output<KeyboardEvent>();
  readonly paste = output<ClipboardEvent>();

  protected readonly options = inject(FieldOptionsDirective);
  protected readonly isLeftToRight = computed(
    () => ['email', 'password'].includes(this.type()) || leftToRightModes.includes(this.inputmode()),
  );
  private readonly box = viewChild.required<ElementRef<HTMLInputElement>>('box');

  constructor() {
    super('');
  }

  /** The native element, for callers that decorate it. */
  get input(): HTMLInputElement {
    return this.box().nativeElement;
  }

  setFocus(): void {
    this.input.focus();
  }

  protected leave(event: FocusEvent): void {
    this.touch();
    this.blur.emit(event);
  }
}
