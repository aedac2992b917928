import { type Settings, build, settings } from './deployment';
import { featureFlagDefaults } from './feature-flags';

/**
 * Where the gateway and the sockets are unless the deployment says so: where the page comes from. In the phone shell that
 * is the phone itself, so a development build asks the machine that it was built on.
 */
function ownOrigin(production: boolean): string {
  const platform = (globalThis as { Capacitor?: { getPlatform(): string } }).Capacitor?.getPlatform() ?? 'web';
  if (production || platform === 'web') return globalThis.location?.origin ?? '';
  return `http://${platform === 'android' ? '10.0.2.2' : 'localhost'}:8080`;
}

function createCommonEnvironment(production: boolean, { gateway, socket, logs, contentDelivery, sentryDsn }: Settings) {
  const origin = ownOrigin(production);
  return {
    production,
    baseHref: '/ng-mfes',
    webSocketUrl: socket || `${origin.replace(/^http/, 'ws')}/ticks`,
    webSocketFeatureEnabled: !production,
    hybridMode: production,
    logsUrl: logs || '/api/v1/logs',
    disableSanitizeLogData: !production,
    cdnEndpoints: { instruments: `${contentDelivery || origin}/static/research-portal/instruments_icons/` },
    sentryDsn,
    remoteBaseUrl: gateway || `${origin}/`,
    sharedWorkerUrl: production ? '/ng-mfes/assets/host/worker.js' : '/assets/worker.js',
  } as const;
}

/** What a build knows without asking the gateway. It never changes while the application runs. */
export function createEnvironment(production: boolean, settings: Settings) {
  const origin = ownOrigin(production);
  const isForTesters = !production || !!settings.testEnvironment;
  return {
    ...createCommonEnvironment(production, settings),
    environmentName: settings.testEnvironment || (production ? 'production' : 'local'),
    applicationName: 'host',
    enableConsoleLogging: !production,
    enableFileLogging: true,
    vzLandingPageFromLocalhost: {
      wv: settings.landingPageWv || origin,
      zidu: settings.landingPageZidu || origin,
    },
    enableHttpLogging: false,
    enableSentryLogging: false,
    enableServiceWorker: production,
    enableFullStoryLogging: production,
    enableCookieMapper: true,
    enableCookieTracking: true,
    enableRegistrationPageVisibilityFlag: production,
    enableAppCues: production,
    enableBirdeatsbug: isForTesters && !!settings.bugReportScript,
    enableDataTestIds: !production,
    /** Debug screens and their overrides of flags. */
    enableAppInfoModal: isForTesters,
    isBeta: !!settings.testEnvironment,
    featureFlags: featureFlagDefaults(production, settings.features.split(' ')),
    launchDarklyClientSideId: settings.launchDarklyClientSideId,
    amityApiKey: settings.amityApiKey,
    socialCloudUrl: settings.socialCloud || origin,
    crashEmulator: production,
    livechatHost: settings.livechatHost,
    soliticsBrand: settings.soliticsBrand,
    soliticsToken: settings.soliticsToken,
    appStoreLinks: { ios: settings.appStoreLink, android: settings.appStoreLink },
    mobileSupportEmail: settings.mobileSupportEmail,
    logLevel: production ? 'error' : 'debug',
    disableLogoutOnCriticalError: !production,
    localDevelopmentMockAkamaiUrl: settings.localDevelopmentMockAkamaiUrl,
  } as const;
}

/** The shell's record, which the shared libraries read as well. */
export const environment = createEnvironment(build.production, settings);

/** What the record of each feature application begins with. */
export const commonEnvironment = createCommonEnvironment(build.production, settings);
