import { TestBed } from '@angular/core/testing';
import { provideTestGateway, provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { CompetitionRequirementsPopup } from './requirement-popups';

it.each([
  ['money', ['sumEquity_>='], 'navigation_deposit'],
  ['money and a verified identity', ['sumEquity_>=', 'kycStatus_='], 'requirements_verify'],
  ['money and another country', ['sumEquity_>=', 'isCountryEnabled_in'], 'requirements_understood'],
  ['money and the right to another demo competition', ['sumEquity_>=', 'demoLimit_<'], 'requirements_understood'],
])('offers clients who lack %s what helps them to join', async (_, missing, button) => {
  TestBed.configureTestingModule({ providers: [provideTestGateway(), provideTestTexts(), provideAuthServiceMock()] });
  const popup = TestBed.createComponent(CompetitionRequirementsPopup);
  popup.componentRef.setInput(
    'requirements',
    missing.map((type) => ({ type, value: 500, isPassed: false })),
  );
  await popup.whenStable();
  expect((popup.nativeElement as HTMLElement).querySelector('st-requirement-list + button')?.textContent).toBe(button);
});
