import { addressIn, pageLanguage } from './page-language';

it.each([
  ['/member', 'en', '/fr/member?tab=1'],
  ['/ar/member', 'ar', '/fr/member?tab=1'],
  ['/mena/refer-a-friend', 'en', '/mena/fr/refer-a-friend?tab=1'],
  ['/mena/ar/refer-a-friend', 'ar', '/mena/fr/refer-a-friend?tab=1'],
  ['/mena/ar', 'ar', '/mena/fr/?tab=1'],
])('reads the language of %s, and keeps its region and its page in another one', (pathname, language, inFrench) => {
  expect(pageLanguage(`https://www.test${pathname}`)).toBe(language);
  expect(addressIn('fr', { pathname, search: '?tab=1' })).toBe(inFrench);
});
