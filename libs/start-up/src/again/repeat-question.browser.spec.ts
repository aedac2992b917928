import { EnvironmentInjector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideTestTexts } from '@wv/testing';
import { page } from 'vitest/browser';
import texts from './i18n/en.json';
import { askToRepeat } from './repeat-question';

const HOUR = 3_600_000;

it.each([
  { day: 'today', age: 0, when: /Savings, \$50\.00\W+ You already sent this \W*at \d\d:\d\d/ },
  { day: 'yesterday', age: 24 * HOUR, when: /You already sent this \W*yesterday at \d\d:\d\d/ },
])('says which order of $day would be repeated, and closes once nobody waits for an answer', async ({ age, when }) => {
  TestBed.configureTestingModule({
    providers: [provideTestTexts(texts), provideIonicAngular({ animated: false, useSetInputAPI: true })],
  });
  const answered = vi.fn();
  const order = { name: 'Savings, $50.00', time: Date.now() - age };
  const asking = askToRepeat(order, TestBed.inject(EnvironmentInjector)).subscribe(answered);
  const question = page.elementLocator(document.body).getByText(when);
  await expect.element(question).toBeVisible();
  asking.unsubscribe();
  await expect.element(question).not.toBeInTheDocument();
  expect(answered).not.toHaveBeenCalled();
});
