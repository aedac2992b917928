/** What only a deployment knows: addresses, ids and keys. What is not set is empty. */
const unset = {
  /** Ends in "/". Empty: the page's own origin. */
  gateway: '',
  /** The quotes socket. Empty: the page's own origin. */
  socket: '',
  /** The trading platform's web gateway, for copied positions. Empty: the page's own origin. */
  webtrader: '',
  /** The application key of the socket that brings live competitions. */
  liveSocketKey: '',
  /** The log endpoint. Empty: the gateway's own. */
  logs: '',
  /** The origin of the instruments' icons. Empty: the page's own. */
  contentDelivery: '',
  /** The folder with the example pictures of clients' documents; ends in "/". Empty: clients see sketches. */
  documentExamples: '',
  /** The origin of the legal documents, if it lets this page read them. Empty: forms open there, under their own names. */
  legalDocuments: '',
  /** Keeps the pictures of community members. Empty: the page's own origin. */
  socialCloud: '',
  /** The client areas of the two builds. Empty: the page's own origin. */
  landingPageWv: '',
  landingPageZidu: '',
  /** "zidu" makes the regional brand's build. */
  brandBuild: '',
  /** The host name of an entity that keeps its old web domain. */
  legacyDomain: '',
  /** What is switched on besides the defaults while the flag service is silent: names of flags, parted by spaces. */
  features: '',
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
  /** The scripts of the marketing service, of the product tours and of the session replay. Empty: there are none. */
  marketingScript: '',
  tourScript: '',
  replayScript: '',
  /** The script of the service that collects faults, and where it sends them. Empty: nobody hears of a browser's faults. */
  monitoringScript: '',
  monitoringReports: '',
  /** The name of a testers' environment, such as "staging". Empty: clients work here, and there are no debug screens. */
  testEnvironment: '',
  /** For testers: the bug-report service's script, and the image host with its key. Anyone who opens the page can read them. */
  bugReportScript: '',
  imageHostingUrl: '',
  imageHostingKey: '',
  /**
   * The events that the header announces, by group of countries: { "TH": { "start": "2026-02-01T09:00+07:00", "end": …,
   * "languages": ["th", "en"], "page": "/grand-webinars" } }. The groups stand in the shell's `promotion-windows.ts`.
   */
  promotionWindows: {} as Readonly<Record<string, { start: string; end: string; languages: readonly string[]; page: string }>>,
  /** The terms of the wheel that clients spin for coins. */
  wheelTerms: '',
  sentryDsn: '',
  launchDarklyClientSideId: '',
  /** Where the flag service answers. Empty: at its own address. */
  flagService: '',
  amityApiKey: '',
  soliticsBrand: '',
  soliticsToken: '',
  appcuesAccountId: '',
  appcuesApplicationId: '',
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

interface Build {
  production: boolean;
  /** The codes of those that have texts. */
  languages: readonly string[];
}

/** The build puts it in, the same for all six applications. Unit tests and the development server run without it. */
declare const BUILD: Build | undefined;

/** What this build is, wherever it is deployed. */
export const build: Build = typeof BUILD === 'undefined' ? { production: false, languages: ['en', 'ar'] } : BUILD;

/** The page brings what is set, so that one build serves every deployment. */
const page = globalThis.document?.querySelector('head > script[type="application/json"]');

export const settings: Settings = { ...unset, ...JSON.parse(page?.textContent ?? '{}') };

/** The codes of the languages that have texts. */
export const translatedLanguages = build.languages;
