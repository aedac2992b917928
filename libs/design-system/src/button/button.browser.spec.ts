import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import axe from 'axe-core';
import { page, userEvent } from 'vitest/browser';
import { BadgeComponent } from '../badge/badge';
import { ButtonComponent } from './button';
import { IconButtonDirective } from './icon-button.directive';
import { ModalButtonAutosizeDirective } from './modal-button-autosize.directive';
import { OnePressDirective } from './one-press.directive';

@Component({
  imports: [BadgeComponent, ButtonComponent, IconButtonDirective, ModalButtonAutosizeDirective, OnePressDirective],
  template: `
    <form (submit)="$event.preventDefault(); sent.push('form')">
      <input #amount aria-label="Amount" />
      <button wvIonButton [loading]="loading()" (click)="sent.push('click')">Buy</button>
    </form>
    <button wvIonOnePress type="button" (click)="sent.push('Sell'); amount.focus()">Sell</button>
    <button wvIonButton wvIonIconButton type="button"><svg slot="icon-only"></svg>Settings</button>
    <button wvIonButton wvIonIconButton type="button" buttonHierarchy="black">Close</button>
    <button wvIonButton autosize type="button" size="24" [animationDuration]="1500">Take it</button>
    <button wvIonButton type="button" buttonHierarchy="border">E-mail<wv-ion-badge slot="end">Enabled</wv-ion-badge></button>
  `,
})
class Ticket {
  readonly loading = signal(false);
  readonly sent: string[] = [];
}

const button = (name: string) => page.getByRole('button', { name });

it('sends once: while it loads, neither a click nor Enter gets through', async () => {
  const { componentInstance: ticket, nativeElement } = TestBed.createComponent(Ticket);
  await button('Buy').click();
  ticket.loading.set(true);
  await expect.element(button('Buy')).toHaveAttribute('aria-busy', 'true');
  await button('Buy').click({ force: true });
  await page.getByLabelText('Amount').click();
  await userEvent.keyboard('{Enter}');
  expect(ticket.sent).toEqual(['click', 'form']);
  expect((await axe.run(nativeElement)).violations).toEqual([]);
});

it('takes a held key for one press, also where it has moved the focus into a form', async () => {
  const { componentInstance: ticket } = TestBed.createComponent(Ticket);
  const press = async (key: string) => {
    ticket.sent.length = 0;
    await userEvent.keyboard(key);
    return ticket.sent;
  };
  (button('Sell').element() as HTMLElement).focus();
  expect(await press('{Enter>5}')).toEqual(['Sell']); // the focus is in the form by now
  expect(await press('{Enter>5}')).toEqual(['click', 'form']);
  (button('Buy').element() as HTMLElement).focus();
  expect(await press('{Enter>5}')).toEqual(['click', 'form']);
});

it('takes its look from its place, and keeps the name of an icon', async () => {
  await page.viewport(1300, 800);
  TestBed.createComponent(Ticket);
  await expect.element(button('Settings')).toHaveClass('transparentBg', 'size-32');
  await expect.element(button('Close')).toHaveClass('black');
  await expect.element(button('Take it')).toHaveClass('size-40', 'timed-cta');
  await expect.element(button('Take it')).toHaveStyle({ animationDuration: '1500ms' });
  await page.viewport(900, 800);
  await expect.element(button('Take it')).toHaveClass('size-56');
});

it('leaves a badge room for its words', async () => {
  const { nativeElement } = TestBed.createComponent(Ticket);
  await expect.element(button('E-mail')).toHaveClass('border');
  const badge: HTMLElement = nativeElement.querySelector('wv-ion-badge');
  const words = document.createRange();
  words.selectNodeContents(badge);
  expect(badge.offsetWidth).toBeGreaterThan(words.getBoundingClientRect().width);
});
