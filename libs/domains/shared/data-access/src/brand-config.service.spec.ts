import { TestBed } from '@angular/core/testing';
import { BrandFeature } from '@wv/domains/shared/config';
import { BrandConfigService } from './brand-config.service';

const { Analysis, Complaints, Funding } = BrandFeature;

it('switches nothing off before it knows the build, then what the brand does without', async () => {
  const brand = TestBed.inject(BrandConfigService);
  const enabled = () => [Analysis, Complaints, Funding].map((feature) => brand.isFeatureEnabled(feature));
  expect([enabled(), brand.getPrelandingStories().length]).toEqual([[true, true, true], 4]);
  await brand.init('zidu');
  expect(enabled()).toEqual([false, true, true]);
  await brand.init('');
  expect([enabled(), brand.getBuildType()]).toEqual([[true, false, true], 'wv']);
});
