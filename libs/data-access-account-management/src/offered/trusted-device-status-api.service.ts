import { Service, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { TrustedDevicesApiService, type UserDevice } from '../security/trusted-devices-api.service';

@Service()
export class TrustedDeviceStatusApiService {
  private readonly devices = inject(TrustedDevicesApiService);

  updateDeviceStatus(change: { deviceKey: string; trust: boolean }): Observable<UserDevice[]> {
    return this.devices.updateDeviceStatus(change);
  }
}
