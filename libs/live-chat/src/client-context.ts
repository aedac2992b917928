import { computed, effect, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { LoyaltyStore } from '@members-area/data-access-loyalty-program';
import { getDeviceId } from '@wv/core/util';
import { BrandBuild } from '@wv/domains/shared/config';
import { BrandConfigService, PwaInfoStore, SettingsStore } from '@wv/domains/shared/data-access';
import { ExtendedProfileStore, UserStore } from '@wv/domains/shared/user';

/** What each build calls itself, and where most of its visitors live, for the chat of somebody we know nothing about. */
const BUILDS = {
  [BrandBuild.WV]: { members: 'Members Area', visitors: 'LiveChat  widget on WWW', brand: 'zovo', country: 'CY' },
  [BrandBuild.ZIDU]: { members: 'PWA MA', visitors: 'PWA Public', brand: 'zidu', country: 'JP' },
};

/**
 * Tells the people at the other end who the client is: the attributes of the chat's element follow the stores until `stop`, and
 * `update` brings them up to date at once. Needs an injection context.
 */
export function describeClientTo(widget: HTMLElement): { update: () => void; stop: () => void } {
  const user = inject(UserStore);
  const info = inject(PwaInfoStore);
  const { profile } = inject(ExtendedProfileStore);
  const { isDarkMode } = inject(SettingsStore);
  const language = inject(TranslocoService).activeLang;
  const { currentTierName } = inject(LoyaltyStore);
  const config = inject(BrandConfigService);
  const build = computed(() => BUILDS[config.getBuildType() ?? BrandBuild.WV]);

  const session = computed(() => ({
    email: profile()?.email,
    firstName: profile()?.personalInfo?.name?.firstName,
    lastName: profile()?.personalInfo?.name?.lastName,
    countryOfResidence: user.country(),
    tradingAccount: user.tradingAccountId()?.toString(),
    clientType: user.tradingAccountId() ? 'Existing Client' : 'New Client',
    openedChatFrom: 'PWA',
    visitorsPromotionGroup: user.currentAccount()?.group,
    websiteHomeLink: location.origin,
    vipTier: currentTierName(),
    preferredLanguage: user.preferredLanguage(),
    deviceId: getDeviceId(),
    profileId: profile()?.profileId?.toString(),
  }));
  const attributes = computed(() => ({
    'session-data': JSON.stringify(session()),
    brand: user.brandName() || info.brandName() || build().brand,
    country: user.country() || info.countryCode() || build().country,
    origin: user.tradingAccountId() ? build().members : build().visitors,
    'color-mode': isDarkMode() ? 'dark' : 'light',
    lang: language() === 'ja' ? 'jp' : language(),
  }));
  const update = (): void => {
    for (const [name, value] of Object.entries(attributes())) {
      if (widget.getAttribute(name) !== value) widget.setAttribute(name, value);
    }
  };
  const following = effect(update);
  return { update, stop: () => following.destroy() };
}
