import { HttpErrorResponse } from '@angular/common/http';
import { Service, type Signal, computed, inject, signal } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { LoyaltyInformationStore, textOfTier } from '@members-area/data-access-loyalty-program';
import { CoinCalculator } from '../calculator/coin-calculator';

/** For calculators with a form of their own. Provided by each of them. */
@Service({ autoProvided: false })
export class WVCCalculatorFacade extends CoinCalculator {
  private readonly texts = inject(TranslocoService);
  private readonly information = inject(LoyaltyInformationStore);

  readonly isLoading = this.calculation.isLoading;
  /** What the gateway answered to a calculation that failed. */
  readonly error = computed(() => {
    const error: unknown = this.calculation.error();
    return error instanceof HttpErrorResponse ? (error.error as unknown) : null;
  });
  /** A symbol that earns no coins is no fault. */
  readonly hasError = computed(() => !!this.calculation.error() && !this.unknownSymbol());
  readonly tiers = computed(() =>
    this.information.tiers().map(({ name }) => ({ label: this.texts.translate<string>(textOfTier(name)), value: name })),
  );

  /** The form puts its own in this place. */
  accountTypeId: Signal<number | null | undefined> = signal(undefined);
  readonly symbols = (): readonly string[] => this.symbolsOf(this.accountTypeId() ?? null);

  clearData(): void {
    this.question.set(undefined);
  }
}
