import { TestBed } from '@angular/core/testing';
import { getDeviceId } from '@wv/core/util';
import { AppDirectionality } from './app-directionality';
import { AppStateService } from './app-state.service';
import { Logger } from './logging/logger';
import { FileLoggerTransport } from './logging/file-logger-transport';
import { MobileConstantsService } from './mobile-constants.service';

afterEach(() => vi.unstubAllGlobals());

const stubPhone = (Plugins: Record<string, unknown>) => vi.stubGlobal('Capacitor', { getPlatform: () => 'ios', Plugins });

it('follows the phone application into the background and back', () => {
  let turn = (_: { isActive: boolean }) => undefined as void;
  stubPhone({ App: { addListener: (_: string, listener: typeof turn) => (turn = listener) } });
  const service = TestBed.inject(AppStateService);
  const states: boolean[] = [];
  service.appInForeground$.subscribe((state) => states.push(state));
  service.init();
  turn({ isActive: false });
  turn({ isActive: true });
  expect(states).toEqual([true, false, true]);
});

it('logs an edition that it does not know, and attributes nothing to it', async () => {
  stubPhone({ App: { getInfo: async () => ({ id: 'Example.Unknown' }) } });
  const error = vi.fn();
  TestBed.configureTestingModule({ providers: [{ provide: Logger, useValue: { error } }] });
  expect(await TestBed.inject(MobileConstantsService).getConstants()).toEqual({ APPSFLYER_KEY: '', APPLE_ID: '' });
  expect(error).toHaveBeenCalledWith('[ONBOARDING] No Appsflyer config for app id: ', 'Example.Unknown');
});

it('mails the log file with what support needs to find the client', async () => {
  const sendStoredLogs = vi.fn().mockResolvedValue({ status: 'success' });
  stubPhone({ LogFileManager: { sendStoredLogs } });
  await TestBed.inject(FileLoggerTransport).sendStoredLogs({ toRecipients: ['support@broker.example'], profileId: 7 });
  expect(sendStoredLogs).toHaveBeenCalledWith({
    mailSubject: 'Device Logs',
    mailBody: `\n\n\n    DeviceId: ${getDeviceId() ?? ''}\n    ProfileId: 7\n    TradingAccountId: \n    `,
    toRecipients: ['support@broker.example'],
  });
});

it('announces a direction only when it turns', () => {
  const directionality = TestBed.inject(AppDirectionality);
  const changes: string[] = [];
  directionality.change.subscribe((direction) => changes.push(direction));
  directionality.setDirection('rtl');
  directionality.setDirection('rtl');
  expect([directionality.value, changes]).toEqual(['rtl', ['rtl']]);
});
