import { Component, type OnInit, computed, inject, input } from '@angular/core';
import { type FormControl, ReactiveFormsModule, Validators } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { InputComponent } from '@wv/design-system/text-input';

/** How large the client's trades are to be beside the manager's. */
@Component({
  selector: 'st-multiplier-field',
  imports: [InputComponent, ReactiveFormsModule, TranslocoPipe],
  template: `
    <wv-ion-input
      inputmode="decimal"
      maskPattern="separator.2"
      floatingLabel
      [formControl]="control()"
      [size]="fieldSize()"
      [label]="'copy_multiplier' | transloco"
      [hint]="hint()"
      [messages]="messages()"
    />
  `,
})
export class MultiplierFieldComponent implements OnInit {
  readonly control = input.required<FormControl<string>>();
  readonly most = input.required<number>();
  readonly hint = input('');

  private readonly texts = inject(TranslocoService);
  protected readonly fieldSize = inject(BreakpointsService).fieldSize;
  protected readonly messages = computed(() => ({
    required: '',
    least: '',
    most: this.texts.translate('copy_multiplier_most', { most: this.most() }),
  }));

  ngOnInit(): void {
    this.control().setValidators([
      Validators.required,
      ({ value }) => {
        if (Number(value) > this.most()) return { most: true };
        return value && !Number(value) ? { least: true } : null;
      },
    ]);
    this.control().updateValueAndValidity();
  }
}
