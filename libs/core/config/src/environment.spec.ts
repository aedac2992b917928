import { settings } from './deployment';
import { createEnvironment } from './environment';

const onPlatform = (platform: string) => vi.stubGlobal('Capacitor', { getPlatform: () => platform });
afterEach(() => vi.unstubAllGlobals());

it.each([
  { place: 'a web deployment', production: true, platform: 'web', gateway: `${location.origin}/` },
  { place: 'a development build in a browser', production: false, platform: 'web', gateway: `${location.origin}/` },
  {
    place: 'a development build on an Android emulator',
    production: false,
    platform: 'android',
    gateway: 'http://10.0.2.2:8080/',
  },
  { place: 'a development build on an iPhone', production: false, platform: 'ios', gateway: 'http://localhost:8080/' },
])('$place finds the gateway and the quotes by itself', ({ production, platform, gateway }) => {
  onPlatform(platform);
  const { remoteBaseUrl, webSocketUrl } = createEnvironment(production, settings);
  expect([remoteBaseUrl, webSocketUrl]).toEqual([gateway, `${gateway.replace('http', 'ws')}ticks`]);
});

it('goes where the deployment says', () => {
  const addresses = { gateway: 'https://gateway.test/', socket: 'wss://quotes.test' };
  const { remoteBaseUrl, webSocketUrl } = createEnvironment(true, { ...settings, ...addresses });
  expect([remoteBaseUrl, webSocketUrl]).toEqual([addresses.gateway, addresses.socket]);
});

it('keeps what only developers may see and use out of production', () => {
  const { disableSanitizeLogData, enableConsoleLogging, enableAppInfoModal, featureFlags } = createEnvironment(true, settings);
  expect([disableSanitizeLogData, enableConsoleLogging, enableAppInfoModal, featureFlags.enableFinancialsV2Endpoint]).toEqual([
    false,
    false,
    false,
    false,
  ]);
});
