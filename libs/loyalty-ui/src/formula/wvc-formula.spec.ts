import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FeatureFlagsService } from '@wv/domains/shared/data-access';
import { provideTestTexts } from '@wv/testing';
import texts from '../../i18n/en.json';
import { WVCFormulaComponent } from './wvc-formula';

const parameters = {
  cashCreditRatio: 1,
  coefficient: 300,
  coins: 49,
  contractSize: 100_000,
  currencyRate: 0.9,
  currentInstrumentPrice: 1.08,
  lots: 1.5,
};

function read(hasNewFormula: boolean, inputs: object): string {
  TestBed.configureTestingModule({
    providers: [provideTestTexts(texts), { provide: FeatureFlagsService, useValue: { isEnabled: () => signal(hasNewFormula) } }],
  });
  const fixture = TestBed.createComponent(WVCFormulaComponent);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  fixture.detectChanges();
  return fixture.nativeElement.textContent.replace(/\s+/g, '');
}

it.each([
  ['forex, formula 1', true, { isForex: true }, 'WVC=1.5×100K×0.9×3001M×1'],
  ['others, formula 1', true, { isForex: false }, 'WVC=1.5×100K×1.08×0.9×3001M×1'],
  ['formula 2', true, { isForex: true, version: 2 }, 'WVC=1.5×100K×1.08×3001M×1'],
  ['formula 2 where it is not in use yet', false, { isForex: true, version: 2 }, 'WVC=1.5×100K×0.9×3001M×1'],
])('shows the terms that count: %s', (_, hasNewFormula, inputs, formula) => {
  expect(read(hasNewFormula, { ...inputs, formulaData: parameters })).toBe(formula);
});

it('is written in words where there are no figures', () => {
  expect(read(true, { isForex: true, version: 2 })).toContain('Contractsize×Marketprice');
});
