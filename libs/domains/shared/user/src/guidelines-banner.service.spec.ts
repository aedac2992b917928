import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { GuidelinesBannerService } from './guidelines-banner.service';
import { UserStore } from './user.store';

function setUp(isAuthenticated = true, status?: string, hasDeposits = false) {
  const user = { validationState: signal(status && { status }), hasDeposits: signal(hasDeposits) };
  TestBed.configureTestingModule({
    providers: [provideAuthServiceMock({ isAuthenticated: signal(isAuthenticated) }), { provide: UserStore, useValue: user }],
  });
  return TestBed.inject(GuidelinesBannerService);
}

it.each([
  [true, undefined, false, true],
  [true, 'Validated', false, true],
  [true, 'Validated', true, false],
  [true, 'Started', true, true],
  [true, 'Rejected', false, false],
  [false, 'Started', false, false],
])('signed in %s, %s, with deposits %s: visible %s', (isAuthenticated, status, hasDeposits, isVisible) => {
  expect(setUp(isAuthenticated, status, hasDeposits).isGuidelinesVisible()).toBe(isVisible);
});

it.each([
  [false, [], 'finishSettingUp', 'completeAllSteps', 'doc_validation_makeDepositToStart'],
  [false, ['low_spreads'], 'finishSettingUp', 'UL_completeYourProfile', 'doc_validation_makeDepositToStart'],
  [true, [], 'finishSettingUpYourAccount', 'completeAllStepsToUnlock', 'onboarding_guidelines_makeADeposit'],
])('speaks to the segments of the client: %s %o', (isBySegment, segments, title, description, deposit) => {
  const { NotStarted, Validated } = setUp().buildBanner(isBySegment, segments);
  expect(NotStarted).toMatchObject({
    title: `onboarding_guidelines_${title}`,
    description: `onboarding_guidelines_${description}`,
  });
  expect(Validated.description).toBe(deposit);
});
