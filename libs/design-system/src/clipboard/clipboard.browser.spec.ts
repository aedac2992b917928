import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { page } from 'vitest/browser';
import { ClipboardDirective } from './clipboard.directive';

@Component({
  imports: [ClipboardDirective],
  template: '<button wvIonCopyClipboard type="button" content="50128841" (copied)="copies.push(1)">Account</button>',
})
class Account {
  readonly copies: number[] = [];
}

it('confirms only what was copied', async () => {
  const write = vi.spyOn(navigator.clipboard, 'writeText').mockRejectedValueOnce(new Error('refused')).mockResolvedValue();
  const { componentInstance } = TestBed.createComponent(Account);
  const bubble = page.getByRole('tooltip');

  await page.getByRole('button').click();
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect([componentInstance.copies.length, bubble.elements().length]).toEqual([0, 0]);

  await page.getByRole('button').click();
  await expect.element(bubble).toHaveTextContent('Copied');
  expect(write).toHaveBeenLastCalledWith('50128841');
  expect(componentInstance.copies.length).toBe(1);
  await expect.element(bubble, { timeout: 4000 }).not.toBeInTheDocument();
});
