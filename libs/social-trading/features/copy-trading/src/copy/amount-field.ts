import { Location } from '@angular/common';
import { Component, type OnInit, computed, effect, inject, input, untracked } from '@angular/core';
import { type FormControl, ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { escapeMarkup } from '@wv/core/util';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { InputComponent } from '@wv/design-system/text-input';
import { followControl } from '@wv/design-system/value-control';
import { formatMoney } from '@wv/domains/shared/ui';
import { injectWayToFunds } from './way-to-funds';

/** How much to invest: checked against the minimum, the free money and the limit, also when these change. */
@Component({
  selector: 'st-amount-field',
  imports: [InputComponent, ReactiveFormsModule, TranslocoPipe],
  template: `
    <wv-ion-input
      inputmode="decimal"
      maskPattern="separator.2"
      floatingLabel
      [formControl]="control()"
      [size]="fieldSize()"
      [label]="'copy_amount' | transloco"
      [currencyLabel]="currency()"
      [hint]="hint()"
      [messages]="messages()"
    />
  `,
})
export class AmountFieldComponent implements OnInit {
  readonly control = input.required<FormControl<string>>();
  readonly currency = input.required<string>();
  readonly free = input.required<number>();
  readonly least = input(0);
  readonly most = input(Infinity);

  private readonly texts = inject(TranslocoService);
  private readonly location = inject(Location);
  private readonly way = injectWayToFunds();
  protected readonly fieldSize = inject(BreakpointsService).fieldSize;
  private readonly errors = followControl(this.control, ({ errors }) => errors);
  protected readonly hint = computed(() => {
    if (['free', 'most', 'least'].some((error) => this.errors()?.[error])) return '';
    const [least, most] = [this.least(), Math.min(this.free(), this.most())];
    if (!least) return this.texts.translate('copy_amount_most', { most: this.write(most) });
    const key = most < least ? 'copy_amount_least' : 'copy_amount_range';
    return this.texts.translate(key, { least: this.write(least), most: this.write(most) });
  });
  protected readonly messages = computed(() => ({
    // The hint says it already.
    required: '',
    least: this.texts.translate('copy_amount_too_small', { least: this.write(this.least()) }),
    free:
      this.texts.translate('copy_amount_free', { free: this.write(this.free()) }) +
      ` <a target="_blank" href="${escapeMarkup(this.location.prepareExternalUrl(this.way()))}">${this.texts.translate('copy_add_funds')}</a>`,
    most: this.texts.translate('copy_amount_limit', { most: this.write(this.most()) }),
  }));

  constructor() {
    effect(() => {
      for (const bound of [this.free, this.least, this.most]) bound();
      untracked(() => this.control().updateValueAndValidity());
    });
  }

  ngOnInit(): void {
    this.control().setValidators(({ value }) => {
      const amount = Number(value);
      if (!amount) return { required: true };
      if (amount > this.most()) return { most: true };
      if (amount > this.free()) return { free: true };
      return amount < this.least() ? { least: true } : null;
    });
  }

  private write(amount: number): string {
    return formatMoney(amount, this.currency());
  }
}
