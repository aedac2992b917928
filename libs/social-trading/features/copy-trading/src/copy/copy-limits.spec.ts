import { developmentEnvironment, productionEnvironment } from '@wv/social-trading/core/gateway';
import { copyLimits } from './copy-limits';

it.each([
  { id: '1001', environment: productionEnvironment, limits: [1_500_000, 40] },
  { id: '1006', environment: productionEnvironment, limits: [600_000, 40] },
  { id: '1014', environment: productionEnvironment, limits: [300_000, 20] },
  { id: '1001', environment: developmentEnvironment, limits: [300_000, 20] },
])('limits copies of strategy $id to $limits', ({ id, environment, limits }) => {
  const { maxInvestment, maxMultiplier } = copyLimits(id, environment);
  expect([maxInvestment, maxMultiplier]).toEqual(limits);
});
