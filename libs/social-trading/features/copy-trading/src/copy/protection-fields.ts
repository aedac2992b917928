import { Component, type OnInit, computed, effect, inject, input, untracked } from '@angular/core';
import { toSignal, toObservable } from '@angular/core/rxjs-interop';
import { ReactiveFormsModule } from '@angular/forms';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { InputComponent } from '@wv/design-system/text-input';
import { ToggleComponent } from '@wv/design-system/toggle';
import { formatMoney } from '@wv/domains/shared/ui';
import { startWith, switchMap } from 'rxjs';
import { type ProtectionForm, readRisks } from './protection';

/** The results at which a copy ends by itself. */
@Component({
  selector: 'st-protection-fields',
  imports: [InputComponent, ReactiveFormsModule, ToggleComponent, TranslocoPipe],
  template: `
    <div [formGroup]="form()">
      <wv-ion-toggle formControlName="hasStopLoss" [label]="'copy_stop_loss' | transloco" [subLabel]="end().loss" />
      <wv-ion-input
        formControlName="stopLoss"
        inputmode="decimal"
        maskPattern="separator.2"
        prefix="−"
        [label]="'copy_stop_loss_amount' | transloco"
        [messages]="messages()"
      />
      <wv-ion-toggle formControlName="hasTakeProfit" [label]="'copy_take_profit' | transloco" [subLabel]="end().profit" />
      <wv-ion-input
        formControlName="takeProfit"
        inputmode="decimal"
        maskPattern="separator.2"
        prefix="+"
        [label]="'copy_take_profit_amount' | transloco"
        [messages]="messages()"
      />
    </div>
    <p>{{ 'copy_not_guaranteed' | transloco }}</p>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--spacing-lg);
    }
    div {
      display: grid;
      grid-template-columns: minmax(0, 1fr) 132px;
      gap: var(--spacing-lg);
      align-items: start;
    }
    wv-ion-toggle {
      margin-block-start: var(--spacing-md);
    }
    p {
      color: var(--text-500);
      font: 400 var(--type-xs);
    }
  `,
})
export class ProtectionFieldsComponent implements OnInit {
  readonly form = input.required<ProtectionForm>();
  readonly invested = input.required<number>();
  readonly currency = input.required<string>();
  /** Where the copy stands now: limits are set beyond it. */
  readonly result = input(0);

  private readonly texts = inject(TranslocoService);
  private readonly entered = toSignal(toObservable(this.form).pipe(switchMap((form) => form.events.pipe(startWith(null)))));
  protected readonly messages = computed(() => ({
    required: '',
    beyond: this.texts.translate('copy_limit_beyond', { result: formatMoney(this.result(), this.currency(), undefined, true) }),
    all: this.texts.translate('copy_limit_all', { invested: formatMoney(this.invested(), this.currency()) }),
  }));
  /** What the copy would be worth when it ends. */
  protected readonly end = computed(() => {
    this.entered();
    const { stopLoss, takeProfit } = readRisks(this.form());
    return { loss: this.describe(stopLoss), profit: this.describe(takeProfit) };
  });

  constructor() {
    effect(() => {
      for (const bound of [this.invested, this.result]) bound();
      untracked(() => {
        const { stopLoss, takeProfit } = this.form().controls;
        for (const amount of [stopLoss, takeProfit]) if (amount.enabled) amount.updateValueAndValidity();
      });
    });
  }

  ngOnInit(): void {
    const { stopLoss, takeProfit } = this.form().controls;
    stopLoss.addValidators(({ value }) => {
      if (!value) return null;
      if (-Number(value) >= Math.min(0, this.result())) return { beyond: true };
      return this.invested() && Number(value) >= this.invested() ? { all: true } : null;
    });
    takeProfit.addValidators(({ value }) => (value && Number(value) <= Math.max(0, this.result()) ? { beyond: true } : null));
  }

  private describe(limit: number | null): string {
    if (!limit || !this.invested()) return '';
    return this.texts.translate('copy_ends_at', { worth: formatMoney(this.invested() + limit, this.currency()) });
  }
}
