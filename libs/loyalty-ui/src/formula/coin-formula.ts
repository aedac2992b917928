import { inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { HostFeatureFlag, environment } from '@wv/core/config';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';

export type FormulaTerm = 'lots' | 'contractSize' | 'currentInstrumentPrice' | 'currencyRate' | 'coefficient' | 'cashCreditRatio';

export const TERM_TEXTS: Readonly<Record<FormulaTerm, string>> = {
  lots: 'velto_how_it_works_calcuator_lotSize',
  contractSize: 'velto_how_it_works_calcuator_contractSize',
  currentInstrumentPrice: 'velto_how_it_works_calcuator_currentInstrumentPrice',
  currencyRate: 'velto_how_it_works_calcuator_currencyRate',
  coefficient: 'velto_how_it_works_calcuator_coefficient',
  cashCreditRatio: 'velto_how_it_works_calcuator_cashCreditRatio',
};

/** The classes of their badges, for currency pairs and for everything else. */
const TERM_COLOURS: Readonly<Record<FormulaTerm, readonly [forex: string, other: string]>> = {
  lots: ['lightRed', 'red'],
  contractSize: ['lightViolet', 'yellow'],
  currentInstrumentPrice: ['blue', 'blue'],
  currencyRate: ['lightGreen', 'green'],
  coefficient: ['lightBlue', 'lightBlue'],
  cashCreditRatio: ['lightYellow', 'violet'],
};
export const colourOfTerm = (term: FormulaTerm, isForex: boolean): string => TERM_COLOURS[term][isForex ? 0 : 1];

/** How a trade's coins are counted: its terms by kind of instrument and version of the formula, and the same in words. */
export function injectCoinFormula() {
  const texts = inject(TranslocoService);
  const { enableWvcCalculatorNewFormula: fallback } = environment.featureFlags;
  const hasNewFormula = inject(FeatureFlagsService).isEnabled(HostFeatureFlag.EnableWvcCalculatorNewFormula, fallback);

  const termsOf = (isForex: boolean, version?: number): FormulaTerm[] => {
    const isNew = hasNewFormula() && version === 2;
    return [
      'lots',
      'contractSize',
      ...(isNew || !isForex ? (['currentInstrumentPrice'] as const) : []),
      ...(isNew ? [] : (['currencyRate'] as const)),
      'coefficient',
      'cashCreditRatio',
    ];
  };
  const write = (isForex: boolean, version?: number): string => {
    const words = termsOf(isForex, version).map((term) => {
      const word = texts.translate(TERM_TEXTS[term]);
      return term === 'coefficient' ? `(${word} ÷ 1,000,000)` : word;
    });
    return `${texts.translate('velto_redeemNow_wvc')} = ${words.join(' × ')}`;
  };
  return { termsOf, write };
}
