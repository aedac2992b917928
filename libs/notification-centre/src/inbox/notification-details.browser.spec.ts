import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BreakpointsService } from '@wv/design-system/breakpoints';
import { DialogService } from '@wv/design-system/dialog';
import { provideTestGateway, provideTestTexts } from '@wv/testing';
import { page } from 'vitest/browser';
import { NotificationDetailsComponent } from './notification-details';

it('tells when and for which account a price was reached, and can be closed without switching to it', async () => {
  const close = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideTestTexts(),
      { provide: BreakpointsService, useValue: { isDesktopWeb: signal(true) } },
      { provide: DialogService, useValue: { close } },
    ],
  });
  const { componentRef } = TestBed.createComponent(NotificationDetailsComponent);
  const account = { tradingAccountId: 12345, name: 'Main', serverInfo: { platformType: 'MT5' } };
  const content = { title: 'Alert', subtitle: 'Price alert. <b>EURUSD</b> rose above 1.08' };
  componentRef.setInput('notification', { generationTime: '2026-03-05T14:07:00', content });
  componentRef.setInput('confirm', { header: 'Alert', action: 'Switch', account });

  for (const text of ['05/03/2026 14:07', 'EURUSD rose above 1.08', '#12345, Main, MT5'])
    await expect.element(page.getByText(text, { exact: true })).toBeVisible();
  await page.getByRole('button', { name: 'Close' }).click();
  expect(close).toHaveBeenCalledExactlyOnceWith(undefined, undefined);
});
