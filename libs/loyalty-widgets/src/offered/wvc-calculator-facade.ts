import { HttpErrorResponse } from '@angular/common/http';
import { Service, type Signal, computed, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { LoyaltyInformationStore, textOfTier } from '@members-area/data-access-loyalty-program';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { CoinCalculator } from '../calculator/coin-calculator';

/** For calculators with a form of their own. Provided by each of them. */
@Service({ autoProvided: false })
export class WVCCalculatorFacade extends CoinCalculator {
  private readonly information = inject(LoyaltyInformationStore);

  readonly isDesktop = inject(BreakpointsService).isDesktopWeb;
  readonly inputSize = computed(() => (this.isDesktop() ? '48' : '64'));
  readonly ctaSize = computed(() => (this.isDesktop() ? '48' : '56'));
  readonly language = toSignal(this.texts.langChanges$, { initialValue: this.texts.getActiveLang() });
  readonly currentTierName = this.information.currentTierName;
  readonly translationSuffix = this.information.translationSuffix;
  readonly tradingAccountId = computed(() => this.user.tradingAccountId() ?? 0);
  readonly accountType = computed(() => (this.user.currentAccountReal() ? 'real' : 'demo'));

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
  readonly validAccountTypeId = (): number => this.accountTypeId() ?? 0;
  readonly symbols = (): readonly string[] => this.symbolsOf(this.accountTypeId() ?? null);

  clearData(): void {
    this.question.set(undefined);
  }
}
