import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { environment } from '@wv/core/config';
import { TEST_ID_GENERATOR, TestIdDirective } from './test-id.directive';

@Component({
  imports: [TestIdDirective],
  template: `<i wvTestId></i><i wvTestId="apply-filters"></i><input name="amountInEuro" wvTestId="Transfer all" />`,
})
class Screen {}

const idsOn = () => {
  const screen = TestBed.createComponent(Screen);
  screen.detectChanges();
  return Array.from((screen.nativeElement as HTMLElement).children, (element) => element.getAttribute('data-testid'));
};

it('marks elements only in builds that are checked', () => {
  expect(idsOn()).toEqual(['', 'apply-filters', 'amount-in-euro-transfer-all']);
  const { enableDataTestIds } = environment;
  Object.assign(environment, { enableDataTestIds: false });
  expect(idsOn()).toEqual([null, null, null]);
  Object.assign(environment, { enableDataTestIds });
});

it('takes the rule of the application', () => {
  TestBed.configureTestingModule({ providers: [{ provide: TEST_ID_GENERATOR, useValue: (value: string) => `ours:${value}` }] });
  expect(idsOn()).toEqual(['ours:', 'ours:apply-filters', 'ours:Transfer all']);
});
