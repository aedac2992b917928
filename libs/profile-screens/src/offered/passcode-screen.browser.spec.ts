import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideTestTexts } from '@wv/testing';
import axe from 'axe-core';
import { page } from 'vitest/browser';
import en from '../../i18n/en.json';
import { PASSCODE_KEYPAD, PasscodeScreenComponent } from './passcode-screen';

@Component({
  imports: [PasscodeScreenComponent],
  template: `<app-passcode-screen
    title="Enter your passcode"
    [dots]="digits()"
    (onDigitInput)="enter($event)"
    (onDelete)="digits.set([])"
  />`,
})
class Lock {
  readonly digits = signal<string[]>(Array(4).fill(''));
  enter(digit: string) {
    this.digits.update((digits) => digits.with(digits.indexOf(''), digit));
  }
}

it('hands out each digit, and shows only how many there are', async () => {
  TestBed.configureTestingModule({ providers: [provideTestTexts(en)] });
  const { componentInstance: lock, nativeElement } = TestBed.createComponent(Lock);
  await page.getByRole('button', { name: '7' }).click();
  await page.getByRole('button', { name: '0' }).click();
  expect(lock.digits()).toEqual(['7', '0', '', '']);
  await expect.element(page.getByRole('img', { name: '2 of 4 digits entered' })).toBeVisible();
  expect(nativeElement.querySelectorAll('.passcode-dot--filled')).toHaveLength(2);
  expect(page.getByRole('button').elements()).toHaveLength(PASSCODE_KEYPAD.length - 1); // no way back, no cross, one empty place
  expect((await axe.run(nativeElement)).violations).toEqual([]);
});
