import { TestBed } from '@angular/core/testing';
import { CoinRedemptions, type RedemptionEnd } from '@members-area/data-access-loyalty-program';
import { Dispatcher, Events } from '@ngrx/signals/events';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { CoinEffects } from './coin.effects';
import { coinEvents as events } from './coins.events';

const redemption = { kind: 'cash', amount: 100, tradingAccountId: 7 } as const;

it.each<{ ended: RedemptionEnd; told: object }>([
  { ended: { end: 'done' }, told: events.redeemSuccess(redemption) },
  { ended: { end: 'refused', reason: 'dailyLimit' }, told: events.redeemFailure({ ...redemption, error: 'dailyLimit' }) },
])('redeems coins for whoever asks by an event, and tells that it ended as $ended', async ({ ended, told }) => {
  const redeem = vi.fn(async () => ended);
  TestBed.configureTestingModule({
    providers: [provideAuthServiceMock(), { provide: CoinRedemptions, useValue: { redeem } }],
  });
  TestBed.inject(CoinEffects);
  const heard: object[] = [];
  TestBed.inject(Events)
    .on(events.redeemSuccess, events.redeemFailure)
    .subscribe(({ type, payload }) => heard.push({ type, payload }));
  TestBed.inject(Dispatcher).dispatch(events.redeem({ ...redemption, received: 2.5 }));
  await expect.poll(() => heard.length).toBe(1);
  expect(redeem).toHaveBeenCalledExactlyOnceWith('cash', { amount: 100, tradingAccountId: 7 }, 2.5);
  expect(heard).toMatchObject([told]);
});
