import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl } from '@angular/forms';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { keepDraft } from './draft';

it('gives clients back what they wrote before their session ended, and shows it to nobody else', () => {
  const clientId = signal<string | null>('ann');
  TestBed.configureTestingModule({ providers: [provideAuthServiceMock({ clientId })] });
  const open = () => {
    const text = new FormControl('');
    return { text, ...TestBed.runInInjectionContext(() => keepDraft('question', text)) };
  };
  const first = open();
  first.text.setValue('Where is my money?');
  clientId.set(null);
  clientId.set('ann');
  expect(open().text.value).toBe('Where is my money?');
  expect(first.isOfAnother()).toBe(false);
  clientId.set('bob');
  expect([open().text.value, first.isOfAnother()]).toEqual(['', true]);
  clientId.set('ann');
  expect(open().text.value).toBe('');

  const sent = open();
  sent.text.setValue('Thanks');
  sent.forget();
  expect(open().text.value).toBe('');
});
