import { PANEL_PATHS, PATHS } from '@wv/core/config';
import { isPhoneShell } from '@wv/core/util';
import { pageLanguage } from '@wv/domains/shared/data-access';
import type { StEnvironment } from '@wv/social-trading/core/gateway';

/** Where the pages of the client's brand are. */
export interface BrandDomain {
  /** Null: the brand is known by its name alone. */
  brandId: number | null;
  domain: string;
  urlInformation: { membersArea: { depositUri: string; additionalAccountUri: string; documents: string } };
}

/** @param membersArea As the gateway names it: the phone shell has no address of its own that others could open. */
export const brandDomainOf = (membersArea: string | null): BrandDomain => ({
  brandId: null,
  domain: isPhoneShell() && membersArea && URL.canParse(membersArea) ? new URL(membersArea).host : location.host,
  urlInformation: {
    membersArea: {
      depositUri: `/${PATHS.deposits}`,
      additionalAccountUri: `/${PANEL_PATHS.createRealAccount}`,
      documents: `/${PANEL_PATHS.documents}`,
    },
  },
});

/** The full address of a page of the members' area, in the language of this one. */
export function membersAreaAddress(
  { externalApiConfig }: StEnvironment,
  { domain }: Pick<BrandDomain, 'domain'>,
  page = '',
): string {
  const language = pageLanguage();
  const base = externalApiConfig.membersArea.base.replace('{{domain}}', domain);
  // A developer's machine has no certificate.
  const scheme = isPhoneShell() ? 'https:' : location.protocol;
  return `${scheme}//${base}${language === 'en' ? '' : `/${language}`}${page}`;
}
