import { TestBed } from '@angular/core/testing';
import { QkLoggerService } from '../logger.service';
import { QkCookieService } from './cookie.service';
import { GtmModule } from './gtm.module';
import { GtmService } from './gtm.service';
import { QkPlatformModule } from './platform.module';
import { QkPlatformService } from './platform.service';

function setUp(enableConsoleLogging = false) {
  TestBed.configureTestingModule({ imports: [QkPlatformModule.forRoot({ enableConsoleLogging }), GtmModule.forRoot()] });
  return TestBed.inject(QkPlatformService);
}

afterEach(() => vi.restoreAllMocks());

it('goes on without storage where the browser blocks it', () => {
  vi.spyOn(window, 'localStorage', 'get').mockImplementation(() => {
    throw new Error('blocked');
  });
  const error = vi.spyOn(QkLoggerService.prototype, 'error');
  const storage = setUp().getLocalStorage();
  storage.setItem('a', '1');
  expect([storage.getItem('a'), storage.length]).toEqual([null, 0]);
  expect(error).toHaveBeenCalledWith('Storage error details: Error: blocked');
});

it('answers nothing where a method fails, and warns if asked to', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  vi.stubGlobal('CSS', undefined);
  expect(setUp(true).supports('(gap: 1px)')).toBeUndefined();
  expect(warn).toHaveBeenCalledWith('calling supports on QkPlatformService failed', expect.any(TypeError));
  vi.unstubAllGlobals();
});

it('denies notifications where the browser has no push', () => {
  expect(setUp().getNotificationService().permission()).toBe('denied');
});

it('reads a cookie by its whole name and up to the next "="', () => {
  vi.spyOn(document, 'cookie', 'get').mockReturnValue('gidts=1; gid=a=b');
  expect(new QkCookieService().getGID()).toBe('a');
});

it('puts events onto the data layer of the page', () => {
  setUp();
  const events = TestBed.inject(GtmService);
  events.sendVirtualPageView(); // no data layer yet: lost without an error
  const dataLayer: unknown[] = [];
  vi.stubGlobal('dataLayer', dataLayer);
  events.sendVirtualPageView();
  expect(dataLayer).toEqual([{ event: 'VirtualPageView' }]);
  vi.unstubAllGlobals();
});
