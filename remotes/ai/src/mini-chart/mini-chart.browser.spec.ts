import { TestBed } from '@angular/core/testing';
import { Logger } from '@wv/core/data-access';
import { CandlesApiService } from '@wv/domains/shared/client-trading/data-access';
import { provideTestTexts } from '@wv/testing';
import { type Observable, Subject, of } from 'rxjs';
import { page } from 'vitest/browser';
import { MiniChartComponent } from './mini-chart';

function setUp(...answers: Observable<unknown>[]) {
  const logger = { error: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      provideTestTexts(),
      { provide: CandlesApiService, useValue: { getCandles: () => answers.shift() } },
      { provide: Logger, useValue: logger },
    ],
  });
  const { componentRef, nativeElement } = TestBed.createComponent(MiniChartComponent);
  componentRef.setInput('symbolData', { symbolName: 'EURUSD', symbolDisplayName: 'EURUSD', digitsInfo: '1.5-5' });
  return { logger, chart: nativeElement as HTMLElement };
}
const candles = (...closes: number[]) => of(closes.map((closePrice) => ({ closePrice })));

it('shows its outline while it loads, says when that failed, and tries again', async () => {
  const answer = new Subject();
  const { chart, logger } = setUp(answer, candles(1.08, 1.0908));
  await expect.poll(() => chart.querySelector('wv-mini-chart-widget-skeleton-loader svg')?.getAttribute('height')).toBe('70');
  answer.error(new Error('down'));
  await page.getByRole('button', { name: 'markets_overview_chart_refresh' }).click();
  await expect.element(page.getByRole('paragraph')).toHaveTextContent('EURUSD1.09080+1.00%');
  expect(logger.error).toHaveBeenCalledOnce();
});

it.each([
  [2, 1.99, '−0.50%', 'text-red-600'],
  [2, 2, '0.00%', 'text-text-500'],
])('writes a change from %s to %s as %s', async (from, to, text, colour) => {
  setUp(candles(from, to));
  await expect.element(page.getByText(text, { exact: true })).toHaveClass(colour);
});

it('says so when there is nothing to draw', async () => {
  const { logger } = setUp(candles());
  await expect.element(page.getByRole('button')).toBeVisible();
  expect(logger.error).not.toHaveBeenCalled();
});
