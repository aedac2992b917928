import { LANGUAGES } from '@wv/core/config';
import { pageLanguage } from '@wv/domains/shared/data-access';

// A deployment has a page for each language; here one page serves them all. It has to know before the application is read.
const language = LANGUAGES.find(({ code }) => code === pageLanguage(location.href));
if (language && language.code !== 'en') {
  document.querySelector('base')?.setAttribute('href', `/${language.code}/`);
  Object.assign(document.documentElement, { lang: language.iso, dir: language.dir ?? 'ltr' });
}
