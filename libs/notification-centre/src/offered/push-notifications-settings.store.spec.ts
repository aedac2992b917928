import { TestBed } from '@angular/core/testing';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { provideTestGateway, provideTestTexts } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { PushNotificationsDeviceService } from '../push/push-notifications-device.service';
import { PushNotificationsSettingsStore } from './push-notifications-settings.store';

it('shows after a log-in and after a failed log-out that messages come', async () => {
  let isOn = false;
  const device = {
    isOn: () => isOn,
    switchOn: async () => void (isOn = true),
    switchOff: () => Promise.reject(new Error('offline')),
  };
  TestBed.configureTestingModule({
    providers: [
      provideTestGateway(),
      provideTestTexts(),
      provideAuthServiceMock(),
      { provide: NotificationController, useValue: {} },
      { provide: PushNotificationsDeviceService, useValue: device },
    ],
  });
  const store = TestBed.inject(PushNotificationsSettingsStore);
  await store.login();
  expect(store.deviceSetting().enabled).toBe(true);
  await expect(store.logout()).rejects.toThrow('offline');
  expect(store.deviceSetting().enabled).toBe(true);
});
