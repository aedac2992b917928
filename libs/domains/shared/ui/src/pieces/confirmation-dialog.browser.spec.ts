import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { provideTestTexts } from '@wv/testing';
import { page } from 'vitest/browser';
import en from '../../i18n/en.json';
import { injectAsk } from './confirmation-dialog';

@Component({ template: '<button style="position: fixed; inset: 0" (click)="stop()">Stop</button>' })
class Strategy {
  private readonly ask = injectAsk();
  readonly answers = signal<readonly boolean[]>([]);
  async stop() {
    const answer = await this.ask({
      title: 'ask_title',
      content: 'ask_content',
      button: 'ask_button',
      params: { name: '<b>Ann' },
    });
    this.answers.update((answers) => [...answers, answer]);
  }
}

const texts = { ...en, ask_title: 'Stop copying {{ name }}?', ask_content: 'Your positions close.', ask_button: 'Stop copying' };

it('asks before a command', async () => {
  const providers = [provideTestTexts(texts), provideIonicAngular({ animated: false, useSetInputAPI: true })];
  TestBed.configureTestingModule({ providers });
  const fixture = TestBed.createComponent(Strategy);
  const { answers } = fixture.componentInstance;
  const ask = () => page.getByRole('button', { name: 'Stop', exact: true }).click();
  const yes = page.getByRole('button', { name: 'Stop copying' });

  await ask();
  await expect.element(page.getByRole('heading', { name: 'Stop copying \u2068<b>Ann\u2069?' })).toBeVisible();
  await page.getByRole('button', { name: 'Cancel' }).click();
  await expect.poll(answers).toEqual([false]);

  await ask();
  await yes.click();
  await expect.poll(answers).toEqual([false, true]);

  await ask();
  await expect.element(yes).toBeVisible();
  fixture.destroy(); // its client has left the page
  await expect.poll(answers, { timeout: 10_000 }).toEqual([false, true, false]); // once it has come in, and gone

  const next = TestBed.createComponent(Strategy);
  void next.componentInstance.stop();
  next.destroy(); // before the question was there
  await expect.poll(next.componentInstance.answers).toEqual([false]);
  await expect.poll(() => yes.elements()).toEqual([]);
});
