import { Directive, type Signal, effect, inject, untracked } from '@angular/core';
import { FieldType, type FieldTypeConfig } from '@ngx-formly/core';
import { BoundedStepService } from './bounded-step.service';
import { enteredIn, leaveBox, pace } from './pace';

export const TargetKind = { takeProfit: 'takeProfit', stopLoss: 'stopLoss' } as const;
export type TargetKind = (typeof TargetKind)[keyof typeof TargetKind];

export interface TargetProps {
  /** Of a price. */
  readonly digits: Signal<number>;
  /** In which the price is told. */
  readonly currency?: Signal<string>;
  /** Where an empty box begins: a price that can be set now. */
  readonly first: (target: TargetKind) => number | null;
  /** Whether the price can't be set. */
  readonly isWrong: Signal<boolean>;
}

/** The price at which a position closes by itself. 0 is none. */
@Directive()
export abstract class TargetFieldBase extends FieldType<FieldTypeConfig<TargetProps>> {
  protected readonly pace = pace;
  protected readonly enteredIn = enteredIn;
  protected readonly leaveBox = leaveBox;
  private readonly service = inject(BoundedStepService);

  protected readonly move = (price: number, steps: number): number => {
    if (!price) return this.props.first(this.target) ?? 0;
    const step = this.step * (Math.abs(steps) > 1 ? 10 : 1);
    return steps > 0 ? this.service.plus(price, step) : this.service.minus(price, step);
  };

  constructor(
    readonly target: TargetKind,
    /** The key of its name. */
    protected readonly label: string,
  ) {
    super();
    effect(() => {
      const digits = this.props.digits();
      untracked(() => (this.service.digits = digits));
    });
    // The market moves on: a price that could be set may no longer be.
    effect(() => {
      this.props.isWrong();
      untracked(() => this.formControl.updateValueAndValidity({ emitEvent: false }));
    });
  }

  protected get step(): number {
    return 10 ** -this.digits();
  }

  digits(): number {
    return this.props.digits();
  }

  plus(isFast = false): void {
    this.formControl.setValue(this.move(this.formControl.value ?? 0, isFast ? 2 : 1));
  }

  minus(isFast = false): void {
    this.formControl.setValue(this.move(this.formControl.value ?? 0, isFast ? -2 : -1));
  }

  onInputChanged(price: number): void {
    this.formControl.setValue(this.service.checkBoundaries(price));
  }
}
