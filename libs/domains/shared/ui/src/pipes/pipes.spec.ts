import { TestBed } from '@angular/core/testing';
import { APP_NAME } from '@wv/core/config';
import { BrandBuild } from '@wv/domains/shared/config';
import { BrandConfigService } from '@wv/domains/shared/data-access';
import { TruncatePipe } from '../offered/truncate.pipe';
import { AccountPlanPipe } from './account-plan.pipe';
import { AssetsPipe } from './assets.pipe';
import { StripHtmlPipe } from './strip-html.pipe';

const create = <T>(pipe: new () => T, providers: object[] = []) => {
  TestBed.configureTestingModule({ providers });
  return TestBed.runInInjectionContext(() => new pipe());
};

it('finds the files of the running application', () => {
  const assets = create(AssetsPipe, [{ provide: APP_NAME, useValue: 'ai' }]);
  expect(assets.transform('icons/x-close.svg')).toBe('/ng-mfes/assets/ai/icons/x-close.svg');
});

it('names an account plan as the brand does', async () => {
  const plans = create(AccountPlanPipe);
  expect(plans.transform('ULTRA_LOW_STANDARD')).toBe('ULTRA_LOW_STANDARD');
  await TestBed.inject(BrandConfigService).init(BrandBuild.ZIDU);
  expect([plans.transform('ULTRA_LOW_STANDARD'), plans.transform('NEW')]).toEqual(['view_account_info_DARUNO', 'NEW']);
});

it('reads the words of markup, and shortens long ones in the middle', () => {
  const strip = create(StripHtmlPipe);
  expect([strip.transform('<p>One <b>bold</b> &amp; word</p>'), strip.transform(null)]).toEqual(['One bold & word', '']);
  expect(new TruncatePipe().transform('a-very-long-name-of-a-file.pdf')).toBe('a-very-lon…-file.pdf');
});
