import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter } from '@angular/router';
import { InfoService } from '@members-area/data-access-account-management';
import { UserStore, type ValidationStatus } from '@wv/domains/shared/user';
import { provideTestTexts } from '@wv/testing';
import { WithdrawalRuleComponent } from './withdrawal-rule';

it.each<[ValidationStatus | undefined, string, boolean?]>([
  ['NotStarted', 'Later. Verify'],
  ['NotStarted', 'Now, but later. Verify', true],
  ['WaitingForClarification', 'Later. Verify'],
  ['Started', 'Later.'],
  ['Rejected', 'Ask: help@example.com'],
  ['Validated', ''],
  [undefined, ''],
])('says when a client can have a deposit back, and sends nobody to verify who was rejected: %s', (status, shown, isAtOnce) => {
  TestBed.configureTestingModule({
    providers: [
      provideRouter([]),
      provideTestTexts({
        'funding.withdrawal_rule': 'Now, but later.',
        'funding.withdrawal_rule_later': 'Later.',
        'funding.withdrawal_rule_verify': 'Verify',
        rejected_no_withdrawals: 'Ask:',
      }),
      { provide: UserStore, useValue: { validationState: signal(status && { status }) } },
    ],
  });
  const support = { provide: InfoService, useValue: { getSupportEmail: () => 'help@example.com' } };
  TestBed.overrideComponent(WithdrawalRuleComponent, { set: { providers: [support] } });
  const rule = TestBed.createComponent(WithdrawalRuleComponent);
  rule.componentRef.setInput('isAtOnce', !!isAtOnce);
  rule.detectChanges();
  expect(rule.nativeElement.textContent.trim().replace(/\s+/g, ' ')).toBe(shown);
});
