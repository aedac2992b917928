import { Component, inject, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { holdKeyboard } from '@wv/core/util';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { DialogService } from '../dialog';
import { AdaptivePanelComponent } from './adaptive-panel';

@Component({
  imports: [AdaptivePanelComponent],
  template: `
    <button #opener type="button" style="margin: 40px" (click)="open.set(!open())">Open</button>
    <input aria-label="Next field" />
    <wv-ion-adaptive-panel
      focusOn="input"
      label="Choices"
      [anchor]="opener"
      [(open)]="open"
      (closed)="closings.set(closings() + 1)"
    >
      <ng-template><input aria-label="First" /><button type="button" (click)="open.set(false)">Last</button></ng-template>
    </wv-ion-adaptive-panel>
  `,
})
class Opener {
  readonly open = signal(false);
  readonly closings = signal(0);
}

beforeEach(() => {
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false, useSetInputAPI: true })] });
});

const panel = page.getByRole('dialog', { name: 'Choices' });
const opener = page.getByRole('button', { name: 'Open' });

it('takes the focus, keeps it and returns it, and says once that it closed', async () => {
  await page.viewport(1280, 800);
  const { componentInstance: host } = TestBed.createComponent(Opener);
  const ways: [string, () => Promise<void>][] = [
    ['Escape', () => userEvent.keyboard('{Escape}')],
    ['its own button', () => page.getByRole('button', { name: 'Last' }).click()],
    ['its opener', () => opener.click()],
  ];
  for (const [index, [way, close]] of ways.entries()) {
    await opener.click();
    await expect.element(page.getByRole('textbox', { name: 'First' })).toHaveFocus();
    await userEvent.tab();
    await userEvent.tab();
    await expect.element(page.getByRole('textbox', { name: 'First' })).toHaveFocus();
    expect((await axe.run(panel.element())).violations).toEqual([]);
    await close();
    await expect.element(panel).not.toBeInTheDocument();
    await expect.element(opener).toHaveFocus();
    expect([way, host.closings()]).toEqual([way, index + 1]);
  }

  await opener.click();
  await page.getByRole('textbox', { name: 'Next field' }).click();
  await expect.element(panel).not.toBeInTheDocument();
  await expect.element(page.getByRole('textbox', { name: 'Next field' })).toHaveFocus();
});

it('is a sheet on a phone', async () => {
  await page.viewport(390, 800);
  const { componentInstance: host } = TestBed.createComponent(Opener);
  await opener.click();
  await expect.element(panel).toBeVisible();
  await page.getByRole('button', { name: 'Last' }).click();
  await expect.element(panel).not.toBeInTheDocument();
  expect(host.closings()).toBe(1);
});

it('lets an iPhone keep its keyboard open for the field of a sheet', async () => {
  await page.viewport(390, 800);
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('iPhone');
  vi.spyOn(navigator, 'maxTouchPoints', 'get').mockReturnValue(5);
  const { componentInstance: host } = TestBed.createComponent(Opener);
  holdKeyboard(opener.element() as HTMLElement);
  const focused: unknown[] = [];
  const note = () => queueMicrotask(() => focused.push(document.activeElement?.localName));
  addEventListener('blur', note, { capture: true });
  host.open.set(true);
  await expect.element(page.getByRole('textbox', { name: 'First' })).toHaveFocus();
  expect(focused).toEqual(['textarea', 'input']);
  removeEventListener('blur', note, { capture: true });
  vi.restoreAllMocks();
});

it.each([1280, 390])(
  'inside a dialog %i pixels wide, typed text lands in the panel and Escape closes it alone',
  async (width) => {
    await page.viewport(width, 800);
    void TestBed.runInInjectionContext(() => inject(DialogService)).openDialog(Opener);
    await opener.click();
    await userEvent.type(page.getByRole('textbox', { name: 'First' }), 'EUR');
    await expect.element(page.getByRole('textbox', { name: 'First' })).toHaveValue('EUR');
    await userEvent.keyboard('{Escape}');
    await expect.element(panel).not.toBeInTheDocument();
    await expect.element(opener).toBeVisible();
    await userEvent.keyboard('{Escape}');
    await expect.element(opener).not.toBeInTheDocument();
  },
);

it('follows its anchor while the page scrolls', async () => {
  await page.viewport(1280, 800);
  const { nativeElement } = TestBed.createComponent(Opener);
  Object.assign(nativeElement.style, { display: 'block', blockSize: '400px', overflow: 'auto' });
  nativeElement.prepend(Object.assign(document.createElement('p'), { style: 'block-size: 2000px' }));
  await opener.click();
  const gap = () => panel.element().getBoundingClientRect().top - opener.element().getBoundingClientRect().bottom;
  await expect.poll(gap).toBeCloseTo(8, 0);
  nativeElement.scrollBy(0, -100);
  await expect.poll(gap).toBeCloseTo(8, 0);
});

it.each(['left', 'right'])('is flush with an anchor close to the %s edge of the window', async (edge) => {
  await page.viewport(1280, 800);
  TestBed.createComponent(Opener);
  Object.assign((opener.element() as HTMLElement).style, { position: 'fixed', margin: 0, width: '200px', [edge]: '10px' });
  await opener.click();
  const place = () => Math.round(panel.element().getBoundingClientRect().left);
  await expect.poll(place).toBe(Math.round(opener.element().getBoundingClientRect().left));
});
