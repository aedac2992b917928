import { FormControl } from '@angular/forms';
import { TestBed } from '@angular/core/testing';
import { ClientHereStore } from '@wv/social-trading/core/client';
import { provideTestGateway, provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { provideUserStoreMock } from '@wv/tokens/user';
import { page } from 'vitest/browser';
import texts from './i18n/en.json';
import { AmountFieldComponent } from './amount-field';

async function show(inputs: object) {
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideTestTexts(texts),
      provideAuthServiceMock(),
      provideUserStoreMock(),
      { provide: ClientHereStore, useValue: { investorAccount: () => undefined } },
    ],
  });
  const control = new FormControl('', { nonNullable: true });
  const { componentRef } = TestBed.createComponent(AmountFieldComponent);
  for (const [name, value] of Object.entries({ control, ...inputs })) componentRef.setInput(name, value);
  return (amount: string) => {
    control.setValue(amount);
    return control.errors;
  };
}

it('takes exactly as much as it offers', async () => {
  const enter = await show({ currency: 'USD', free: 2_000_000, most: 1_500_000 - 131_102.14 });
  await expect.element(page.getByText('Up to $1,368,897.86')).toBeVisible();
  expect([enter('1368897.86'), enter('1368897.87')]).toEqual([null, { most: true }]);
});

it('writes the least amount of a strategy in its own currency, and leaves comparing to the gateway', async () => {
  const enter = await show({ currency: 'JPY', free: 150_000, least: 100, leastCurrency: 'USD' });
  await expect.element(page.getByText('From $100.00 to ¥150,000')).toBeVisible();
  expect([enter('50'), enter('150001')]).toEqual([null, { free: true }]);
});
