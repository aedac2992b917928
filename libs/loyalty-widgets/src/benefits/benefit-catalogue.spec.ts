import { LOYALTY_PAGES } from '../loyalty-pages';
import { buildBenefitDefinitions, buildRewardDefinitions } from './benefit-catalogue';
import en from './i18n/en.json';

it.each([
  ['Gold', 0],
  ['Platinum', 5],
  ['Elite', 8],
])('offers %s members %d benefits', (tier, benefits) => expect(buildBenefitDefinitions(tier, 'TH')).toHaveLength(benefits));

it('knows which rewards the client has claimed, and who may claim them', () => {
  const award = { amount: 0, eligibleAccountIds: [7] };
  const read = (marketplace: object) =>
    buildRewardDefinitions('Elite', {
      cash: award,
      credit: award,
      marketplace: { ...award, redeemed: [], ...marketplace },
      remainingDailyWVCForRedemption: 0,
    })[1];
  expect(read({ redeemed: ['Research before the markets open'] })).toMatchObject({ claimed: true });
  expect(read({ eligibleAccountIds: [] })).toMatchObject({ claimed: false, isDisabled: true });
});

it('leads from the answer about the least amount to the page where coins are redeemed', () => {
  const nothing = { amount: 0, eligibleAccountIds: [] };
  const awards = { cash: nothing, credit: nothing, marketplace: { ...nothing, redeemed: [] }, remainingDailyWVCForRedemption: 0 };
  const [cashOrBonus] = buildRewardDefinitions('Elite', awards);
  const { answer, link = '' } = cashOrBonus?.benefitCardInfo?.questions?.[0] ?? { answer: '' };
  expect(LOYALTY_PAGES).toHaveProperty([link.slice(1)]);
  expect(en).toHaveProperty(answer, expect.stringContaining('{{link}}'));
});
