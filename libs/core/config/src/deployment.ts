/** What only a deployment knows: addresses, ids and keys. What is not set is empty. */
const unset = {
  /** Ends in "/". Empty: the page's own origin. */
  gateway: '',
  /** The quotes socket. Empty: the page's own origin. */
  socket: '',
  /** The log endpoint. Empty: the gateway's own. */
  logs: '',
  /** The origin of the instruments' icons. Empty: the page's own. */
  contentDelivery: '',
  /** Keeps the pictures of community members. Empty: the page's own origin. */
  socialCloud: '',
  /** The client areas of the two builds. Empty: the page's own origin. */
  landingPageWv: '',
  landingPageZidu: '',
  /** "zidu" makes the regional brand's build. */
  brandBuild: '',
  /** The host name of an entity that keeps its old web domain. */
  legacyDomain: '',
  /** What the assistant offers besides its defaults: the names of its switches, parted by spaces. */
  assistantFeatures: '',
  appStoreLink: '',
  mobileSupportEmail: '',
  localDevelopmentMockAkamaiUrl: '',
  leanSdkUrl: '',
  livechatHost: '',
  /** The script of the video platform's player. Empty: videos open on the platform's own pages. */
  videoPlayerScript: '',
  /** The tag manager's page for browsers without scripts. Empty: nobody is measured, so nobody is asked about cookies. */
  tagManagerPage: '',
  /** The tag manager's script, which comes once a visitor has allowed it. */
  tagManagerScript: '',
  /** The scripts of the marketing service and of the product tours. Empty: there are none. */
  marketingScript: '',
  tourScript: '',
  sentryDsn: '',
  launchDarklyClientSideId: '',
  amityApiKey: '',
  soliticsBrand: '',
  soliticsToken: '',
  appcuesAccountId: '',
  appcuesApplicationId: '',
  imageHostingUrl: '',
  imageHostingKey: '',
  firebaseApiKey: '',
  firebaseAuthDomain: '',
  firebaseDatabaseUrl: '',
  firebaseProjectId: '',
  firebaseStorageBucket: '',
  firebaseMessagingSenderId: '',
  firebaseAppId: '',
  firebaseMeasurementId: '',
  webPushKey: '',
  /** The store pages of the trading platform's apps, for the regional brand. */
  mt5AndroidStore: '',
  mt5IosStore: '',
  mt4AndroidStore: '',
  mt4IosStore: '',
  /** The native ids of the phone editions. */
  mainAppId: '',
  betaAppId: '',
  cloneAAppId: '',
  cloneBAppId: '',
  cloneCAppId: '',
  regionalMainAppId: '',
  regionalDevAppId: '',
  regionalSecondAppId: '',
  /** Their App Store ids and the keys of the attribution service; the clones share one of each. */
  mainAppleId: '',
  betaAppleId: '',
  cloneAppleId: '',
  mainAppsflyerKey: '',
  cloneAppsflyerKey: '',
};

export type Settings = Readonly<typeof unset>;

interface Deployment {
  production: boolean;
  settings: Partial<Settings>;
  /** The codes of those that have texts. */
  languages: readonly string[];
}

/** The build puts it in, the same for all six applications. Unit tests and the development server run without it. */
declare const DEPLOYMENT: Deployment | undefined;

export const deployment: Deployment =
  typeof DEPLOYMENT === 'undefined' ? { production: false, settings: {}, languages: ['en', 'ar'] } : DEPLOYMENT;

export const settings: Settings = { ...unset, ...deployment.settings };

/** The codes of the languages that have texts. */
export const translatedLanguages = deployment.languages;
