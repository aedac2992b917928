import { type EffectRef, type Signal, computed } from '@angular/core';
import { type Cells, effectFrom, valuesOf } from './cells';

type Present<Values> = { readonly [At in keyof Values]: NonNullable<Values[At]> };

interface Handlers<Values, Result, Next, Other> {
  next?: (result: Result) => Next;
  error?: (values: Values) => Other;
}

/** A value or an effect made of several cells, which waits until they meet some conditions. */
export class SignalBuilder<Values extends readonly unknown[], Result = Values> {
  private constructor(
    private readonly cells: Cells<readonly unknown[]>,
    private readonly conditions: readonly ((values: Values) => boolean)[] = [],
    private readonly steps: readonly ((result: never) => unknown)[] = [],
  ) {}

  static init<const Values extends readonly unknown[]>(...cells: Cells<Values>): SignalBuilder<Values> {
    return new SignalBuilder(cells);
  }

  notEmpty(): SignalBuilder<Present<Values>, Result extends Values ? Present<Values> : Result> {
    return this.filter((values) => values.every((value) => value != null)) as never;
  }
  filter(condition: (values: Values) => boolean): SignalBuilder<Values, Result> {
    return new SignalBuilder(this.cells, [...this.conditions, condition], this.steps);
  }
  transform<Next>(step: (result: Result) => Next): SignalBuilder<Values, Next> {
    return new SignalBuilder(this.cells, this.conditions, [...this.steps, step]);
  }
  unwrap(): SignalBuilder<Values, Result extends readonly [infer First, ...unknown[]] ? First : never> {
    return this.transform((result) => (result as readonly unknown[])[0]) as never;
  }

  result<Next = Result, Other = null>(handlers?: Handlers<Values, Result, Next, Other>): Signal<Next | Other> {
    return computed(() => this.evaluate(valuesOf(this.cells) as unknown as Values, handlers));
  }
  toEffect<Next, Other>(handlers?: Handlers<Values, Result, Next, Other>): EffectRef {
    return effectFrom((...values) => void this.evaluate(values as unknown as Values, handlers), this.cells);
  }
  log(write: (value: unknown) => void = console.log): EffectRef {
    return effectFrom((...values) => values.forEach((value) => write(value)), this.cells);
  }

  private evaluate<Next, Other>(values: Values, { next, error }: Handlers<Values, Result, Next, Other> = {}): Next | Other {
    if (!this.conditions.every((holds) => holds(values))) return error ? error(values) : (null as Other);
    const result = this.steps.reduce((before: unknown, step) => step(before as never), values) as Result;
    return next ? next(result) : (result as unknown as Next);
  }
}
