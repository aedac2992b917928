import { type InjectOptions, InjectionToken, type Provider, inject } from '@angular/core';
import { Subject } from 'rxjs';

/** Lets a screen share with its parts when its chart is seen. */
const TRADING_CHART_VISIBLE = new InjectionToken<Subject<unknown>>('TradingChartVisible');

export const provideTradingChartVisible = (): Provider => ({ provide: TRADING_CHART_VISIBLE, useFactory: () => new Subject() });

export const provideTradingChartVisibleMock = (value: Subject<unknown>): Provider => ({
  provide: TRADING_CHART_VISIBLE,
  useValue: value,
});

export const injectTradingChartVisibleProvider = (): Subject<unknown> => inject(TRADING_CHART_VISIBLE);

export const injectTradingChartVisibleConsumer = (options: InjectOptions = {}): Subject<unknown> | null =>
  inject(TRADING_CHART_VISIBLE, options);
