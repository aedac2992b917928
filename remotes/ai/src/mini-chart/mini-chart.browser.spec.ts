import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { Logger } from '@wv/core/data-access';
import { AbstractTicksService, CandlesApiService } from '@wv/domains/shared/client-trading/data-access';
import { provideTestTexts } from '@wv/testing';
import { type Observable, Subject, of } from 'rxjs';
import { page } from 'vitest/browser';
import { MiniChartComponent } from './mini-chart';

function setUp(price: number, change: number | undefined, ...answers: Observable<unknown>[]) {
  const logger = { error: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTestTexts(),
      { provide: CandlesApiService, useValue: { getCandles: () => answers.shift() } },
      { provide: Logger, useValue: logger },
      { provide: AbstractTicksService, useValue: { show: vi.fn(), hide: vi.fn() } },
    ],
  });
  const { componentRef, nativeElement } = TestBed.createComponent(MiniChartComponent);
  const live = { bidAsk: signal({ bid: price, ask: price }), priceChange: signal(change) };
  componentRef.setInput('symbolData', { symbolName: 'EURUSD', symbolDisplayName: 'EURUSD', digitsInfo: '1.5-5', ...live });
  return { logger, chart: nativeElement as HTMLElement };
}
const candles = (...closes: number[]) => of(closes.map((closePrice) => ({ closePrice })));

it('shows its outline while it loads, says when that failed, and tries again', async () => {
  const answer = new Subject();
  const { chart, logger } = setUp(1.0908, 1, answer, candles(1.05, 1.0908));
  await expect.poll(() => chart.querySelector('wv-mini-chart-widget-skeleton-loader svg')?.getAttribute('height')).toBe('70');
  answer.error(new Error('down'));
  await page.getByRole('button', { name: 'markets_overview_chart_refresh' }).click();
  await expect.element(page.getByRole('paragraph')).toHaveTextContent('EURUSD1.09080+1.00%');
  expect(logger.error).toHaveBeenCalledOnce();
});

it.each([
  [-0.5, '−0.50%', 'text-red-400'],
  [0.5, '+0.50%', 'text-green-400'],
])("writes a change of %s since yesterday's close as %s, whatever the curve begins with", async (change, text, colour) => {
  setUp(2, change, candles(1.5, 2));
  await expect.element(page.getByText(text, { exact: true })).toHaveClass(colour);
});

it('says so when there is nothing to draw', async () => {
  const { logger } = setUp(2, 0, candles());
  await expect.element(page.getByRole('button')).toBeVisible();
  expect(logger.error).not.toHaveBeenCalled();
});
