import { LANGUAGES, LanguageCode, settings } from '@wv/core/config';

/** The brand entities, as the gateway names them. */
export const Brand = {
  WV: 'wv',
  ZOVO: 'zovo',
  WVMB: 'wvmb',
  DIRO: 'diro',
  WVMU: 'wvmu',
  WVSC: 'wvsc',
  ZIDU: 'zidu',
  WVZA: 'wvza',
  WVKE: 'wvke',
  WVIN: 'wvin',
} as const;
export type Brand = (typeof Brand)[keyof typeof Brand];

export const LEGACY_BRANDS: readonly Brand[] = [Brand.ZOVO];

const { En, My, Jp, Kr, Vn, Ru, Th, Ar } = LanguageCode;
const worldwide = LANGUAGES.map(({ code }) => code).filter((code) => code !== Jp);
const eastern = [En, My, Jp, Kr, Vn, Ru, Th];

export const BRAND_LANGUAGES: Readonly<Record<Brand, readonly LanguageCode[]>> = {
  wv: worldwide,
  wvmb: worldwide,
  zovo: worldwide,
  wvke: worldwide,
  wvsc: worldwide,
  wvin: worldwide,
  wvmu: eastern,
  zidu: eastern,
  diro: [En, Ar],
  wvza: [En],
};

/** Web domains that an entity keeps from before; empty where the deployment has none. */
export const Domain = { WVZA: settings.legacyDomain } as const;

export const DOMAIN_LANGUAGES: Readonly<Record<string, readonly LanguageCode[]>> = { [Domain.WVZA]: [En] };
