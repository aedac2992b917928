import { pageLanguage } from '@wv/domains/shared/data-access';

// In a deployment each file brings the texts that it names; here all come at once, before the application is read.
const answer = await fetch(`/ng-mfes/assets/host/i18n/${pageLanguage()}.json`);
globalThis.arrivedTexts = [await answer.json()];
