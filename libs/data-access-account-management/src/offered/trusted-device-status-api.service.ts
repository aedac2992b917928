import { Service, inject } from '@angular/core';
import { type Observable, of, switchMap } from 'rxjs';
import { TrustedDevicesApiService, type UserDevice } from '../security/trusted-devices-api.service';

@Service()
export class TrustedDeviceStatusApiService {
  private readonly devices = inject(TrustedDevicesApiService);

  /** Emits the devices as they are after the change. */
  updateDeviceStatus(change: { deviceKey: string; trust: boolean }): Observable<UserDevice[]> {
    return this.devices
      .updateDeviceStatus(change)
      .pipe(switchMap((devices) => (devices ? of(devices) : this.devices.getUserDevices())));
  }
}
