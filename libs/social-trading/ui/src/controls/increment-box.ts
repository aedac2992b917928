import { Component, input } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { round } from '@qk/trading-math';
import type { FieldSize } from '@wv/design-system/field';
import { provideValueControl } from '@wv/design-system/value-control';
import { IncrementalInputComponent } from '@wv/domains/shared/ui';
import { BaseControlValueAccessor } from './base-control';

/** A number between a minus and a plus. */
@Component({
  selector: 'common-increment-box',
  imports: [IncrementalInputComponent, ReactiveFormsModule],
  providers: [provideValueControl(IncrementBoxComponent)],
  template: `
    <app-incremental-input
      [class]="containerClass()"
      [formControl]="control"
      [label]="label()"
      [size]="size()"
      [footer]="false"
      [step]="increment()"
      [least]="min()"
      [most]="max() ?? Infinity"
      [numberOfDecimals]="digitsInfo()"
    />
  `,
  styles: ':host { display: block; }',
})
export class IncrementBoxComponent extends BaseControlValueAccessor<number> {
  readonly label = input('');
  readonly size = input<FieldSize>('40');
  readonly containerClass = input('');
  /** "number", "currency" or "percentage". */
  readonly type = input('number');
  readonly increment = input(1);
  /** How many decimals are kept. */
  readonly digitsInfo = input(1);
  readonly min = input(0);
  readonly max = input<number>();
  readonly incrementDisabled = input(false);

  protected readonly Infinity = Infinity;

  constructor() {
    super();
    this.control.valueChanges.pipe(takeUntilDestroyed()).subscribe((value) => {
      this.handOn(value === null ? null : round(value, this.digitsInfo()));
    });
  }
}
