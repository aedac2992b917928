import { CdkOverlayOrigin } from '@angular/cdk/overlay';
import { Component, input, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { page, userEvent } from 'vitest/browser';
import { DialogService } from '../dialog';
import { PopupComponent } from './popup';
import type { PopupPosition } from './popup-placements';

@Component({
  imports: [CdkOverlayOrigin, PopupComponent],
  template: `
    <button #anchor="cdkOverlayOrigin" cdkOverlayOrigin [style.margin.px]="margin()" (click)="isOpen.set(true)">Account</button>
    <wv-ion-popup [classes]="['wide']" [overlayOrigin]="anchor" [position]="position()" [(isOpen)]="isOpen">
      <input aria-label="Name" style="width: 80px" />
    </wv-ion-popup>
  `,
})
class Accounts {
  readonly margin = input(300);
  readonly isOpen = signal(false);
  readonly position = signal<PopupPosition>('top');
}

it('stands 20 px above its anchor until a click elsewhere or Escape', async () => {
  await page.viewport(1280, 800);
  const { isOpen } = TestBed.createComponent(Accounts).componentInstance;
  const anchor = page.getByRole('button', { name: 'Account' });
  for (const close of [
    () => document.querySelector<HTMLElement>('.wv-ion-popup-backdrop')?.click(),
    () => userEvent.keyboard('{Escape}'),
  ]) {
    await anchor.click();
    await expect.element(page.getByLabelText('Name')).toHaveFocus();
    const panel = document.querySelector('.wv-ion-popup-panel.wide.origin-bottom');
    const gap = () => anchor.element().getBoundingClientRect().top - (panel?.getBoundingClientRect().bottom ?? 0);
    await expect.poll(() => Math.round(gap())).toBe(20);
    await close();
    await expect.element(page.getByLabelText('Name')).not.toBeInTheDocument();
    expect(isOpen()).toBe(false);
  }
});

it.each([
  ['ltr', -20],
  ['rtl', 20],
])('stands 20 px before its anchor in a page read %s', async (direction, gap) => {
  await page.viewport(1280, 800);
  document.documentElement.dir = direction;
  const { isOpen, position } = TestBed.createComponent(Accounts).componentInstance;
  position.set('topLeft');
  isOpen.set(true);
  const edges = () => {
    const [anchor, panel] = ['[cdkoverlayorigin]', '.wv-ion-popup-panel'].map((place) =>
      document.querySelector(place)?.getBoundingClientRect(),
    );
    if (!anchor || !panel) return;
    return Math.round(direction === 'rtl' ? panel.left - anchor.right : panel.right - anchor.left);
  };
  await expect.poll(edges).toBe(gap);
  document.documentElement.dir = '';
});

it('takes what is typed, also above a dialog, and leaves the dialog open', async () => {
  await page.viewport(1280, 800);
  TestBed.configureTestingModule({ providers: [provideIonicAngular({ animated: false, useSetInputAPI: true })] });
  const dialogs = TestBed.inject(DialogService);
  void dialogs.openDialog(Accounts, { margin: 20 });
  await page.getByRole('button', { name: 'Account' }).click();
  const name = page.getByLabelText('Name');
  await expect.element(name).toHaveFocus();
  await userEvent.keyboard('Savings');
  await expect.element(name).toHaveValue('Savings');
  await userEvent.keyboard('{Escape}');
  await expect.element(name).not.toBeInTheDocument();
  await expect.element(page.getByRole('dialog')).toBeVisible();
  await dialogs.close();
});

it.each([
  ['left', 60],
  ['right', 1220],
] as const)('keeps 60 px from the %s edge of the window', async (edge, place) => {
  await page.viewport(1280, 800);
  const { componentInstance, nativeElement } = TestBed.createComponent(Accounts);
  Object.assign(nativeElement.querySelector('button').style, { position: 'fixed', [edge]: '-300px' }); // against its margin
  componentInstance.isOpen.set(true);
  const panel = () => document.querySelector('.wv-ion-popup-panel')?.getBoundingClientRect()[edge];
  await expect.poll(panel).toBe(place);
});
