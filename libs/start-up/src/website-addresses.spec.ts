import { TestBed } from '@angular/core/testing';
import { TranslocoService } from '@jsverse/transloco';
import { PwaInfoStore } from '@wv/domains/shared/data-access';
import { firstValueFrom } from 'rxjs';
import { WebsiteAddresses } from './website-addresses';

it.each([
  { site: 'https://www.test', language: 'en', address: 'https://www.test/fees?from=menu' },
  { site: 'https://www.test', language: 'fr', address: 'https://www.test/fr/fees?from=menu' },
  { site: 'javascript:alert(1)//', language: 'en', address: undefined },
  { site: null, language: 'en', address: undefined },
])('a link to $site in "$language" waits for the site and leads to $address', async ({ site, language, address }) => {
  let websiteBaseUrl: string | null = null;
  const waitForLoad = async () => void (websiteBaseUrl = site);
  TestBed.configureTestingModule({
    providers: [
      { provide: TranslocoService, useValue: { getActiveLang: () => language } },
      { provide: PwaInfoStore, useValue: { waitForLoad, websiteBaseUrl: () => websiteBaseUrl } },
    ],
  });
  const addresses = TestBed.inject(WebsiteAddresses);
  expect(await firstValueFrom(addresses.getWwwUrl('/fees', { queryParams: { from: 'menu' } }))).toBe(address);
});
