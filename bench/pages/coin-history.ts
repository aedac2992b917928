import { ApplicationRef, createComponent } from '@angular/core';
import { createApplication } from '@angular/platform-browser';
import { provideTransloco } from '@jsverse/transloco';
import { HistoryChartComponent } from '../../libs/loyalty-widgets/src/history/history-chart';

const year = Array.from({ length: 365 }, (_, day) => ({
  date: new Date(Date.UTC(2026, 0, 1 + day)).toISOString().slice(0, 10),
  earnedCoins: (day * 37) % 90,
  redeemedCoins: day % 30 ? 0 : 450,
  expiredCoins: day % 45 ? 0 : 42,
}));

const { injector } = await createApplication({
  providers: [provideTransloco({ config: { availableLangs: ['en'], missingHandler: { logMissingKey: false } } })],
});

/** Draws a year of coins, and clears it away. */
Object.assign(globalThis, {
  draw() {
    const host = document.body.appendChild(document.createElement('div'));
    const chart = createComponent(HistoryChartComponent, {
      environmentInjector: injector.get(ApplicationRef).injector,
      hostElement: host,
    });
    chart.setInput('days', year);
    chart.setInput('groupBy', 'month');
    chart.changeDetectorRef.detectChanges();
    const { height } = host.getBoundingClientRect(); // lays it out
    if (!height || host.querySelectorAll('li').length !== 12) throw new Error('The chart does not show the year.');
    chart.destroy();
    host.remove();
  },
});
