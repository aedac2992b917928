import { computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withFeature, withMethods, withState } from '@ngrx/signals';
import { LANGUAGES } from '@wv/core/config';
import { getLanguagesByIsoCodes, isPhoneShell } from '@wv/core/util';
import { Brand, Domain, LEGACY_BRANDS } from '@wv/domains/shared/config';
import { map, tap } from 'rxjs';
import { withLoad } from '../with-load';
import { withResetOnLogout } from '../with-reset-on-logout';
import { PwaInfoQuery, PwaInfoResponse, PwaInfoService } from './pwa-info.service';

type Answered = Omit<PwaInfoResponse, 'email' | 'appBlocked' | 'supportedLanguages'>;

/** Each text is null until the gateway has answered. */
type PwaInfo = { [Field in keyof Answered]: Answered[Field] | null } & Pick<PwaInfoResponse, 'email' | 'appBlocked'> & {
    languages: typeof LANGUAGES;
  };

const unanswered: PwaInfo = {
  percentage: null,
  riskDisclosure: null,
  brandName: null,
  countryCode: null,
  domainSecretKey: null,
  membersAreaBaseUrl: null,
  websiteBaseUrl: null,
  email: [],
  appBlocked: false,
  languages: [],
};

const toInfo = ({ supportedLanguages, ...info }: PwaInfoResponse): PwaInfo => ({
  ...info,
  languages: getLanguagesByIsoCodes(supportedLanguages.map(({ iso }) => iso)),
});

const initial: { epoch: number; query: PwaInfoQuery; error: unknown } = { epoch: 0, query: { includeEmail: false }, error: null };

/** What holds for a visitor before anybody has logged in: the brand, the country, its terms and addresses. */
export const PwaInfoStore = signalStore(
  { providedIn: 'root' },
  withState(initial),
  withMethods((store) => ({
    reset: () => patchState(store, ({ epoch }) => ({ ...initial, epoch: epoch + 1 })),
  })),
  withResetOnLogout(),
  withFeature((store) =>
    withLoad(
      unanswered,
      () => {
        patchState(store, { error: null });
        const answer = inject(PwaInfoService).getData(store.query());
        return answer.pipe(map(toInfo), tap({ error: (error) => patchState(store, { error }) }));
      },
      () => store.epoch,
    ),
  ),
  withComputed(({ data, phase }) => ({
    isLoading: computed(() => phase() === 'loading'),
    isLoaded: computed(() => data() !== unanswered),
    percentage: data.percentage,
    riskDisclosure: data.riskDisclosure,
    brandName: data.brandName,
    countryCode: data.countryCode,
    domainSecretKey: data.domainSecretKey,
    membersAreaBaseUrl: data.membersAreaBaseUrl,
    websiteBaseUrl: data.websiteBaseUrl,
    email: data.email,
    appBlocked: data.appBlocked,
    languages: data.languages,
  })),
  withComputed(({ brandName, membersAreaBaseUrl }) => ({
    couldBeLegacyBrand: computed(() => LEGACY_BRANDS.includes(brandName() as Brand)),
    /** The entity that still has its old web domain. */
    isLegacyWvza: computed(() => {
      const address = isPhoneShell() ? membersAreaBaseUrl() : location.origin;
      return !!address && !!Domain.WVZA && URL.canParse(address) && new URL(address).hostname.endsWith(Domain.WVZA);
    }),
  })),
  withMethods((store) => ({
    /** For a signed-in client with the support addresses. */
    loadData({ reload = false, isAuthenticated = false } = {}): void {
      if (store.isLoading() || (store.isLoaded() && !reload)) return;
      patchState(store, { query: isAuthenticated ? { emailType: 'support' } : initial.query });
      store.reload();
    },
    async getData() {
      await store.waitForLoad();
      return { ...store.data(), isLoading: store.isLoading(), isLoaded: store.isLoaded(), error: store.error() };
    },
  })),
);
