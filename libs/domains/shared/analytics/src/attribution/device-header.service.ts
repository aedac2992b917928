import { Service, inject } from '@angular/core';
import { Logger } from '@wv/core/data-access';
import { getNativePlugin, isPhoneShell } from '@wv/core/util';
import { type Observable, defer, firstValueFrom, from, of, timeout } from 'rxjs';
import { AppTrackingTransparencyService, AttStatusLevel } from '../app-tracking-transparency.service';
import { AppsflyerService } from './appsflyer.service';
import { toHeaderJson } from './header-values';

/** In ms: a source that has not answered by then is left out. */
const LONGEST_ANSWER = 2000;

interface App {
  getInfo(): Promise<{ id: string; version: string }>;
}
interface Device {
  getId(): Promise<{ identifier: string }>;
  getInfo(): Promise<{ platform: string; osVersion: string }>;
}
interface NativeAnalytics {
  getAppInstanceId(): Promise<{ appInstanceId: string }>;
}

/** Which device a registration comes from, as the header that the gateway reads. */
@Service()
export class VzAttributionHeaderService {
  private readonly attribution = inject(AppsflyerService);
  private readonly tracking = inject(AppTrackingTransparencyService);
  private readonly logger = inject(Logger);

  private description?: Promise<Record<string, string>>;

  /** One record, which is empty in a browser. Until it is complete, it is put together anew for each who asks. */
  readonly data$: Observable<Record<string, string>> = isPhoneShell()
    ? defer(() => (this.description ??= this.describe()))
    : of({});

  initialize(): void {
    this.data$.subscribe();
  }

  private async describe(): Promise<Record<string, string>> {
    const device = getNativePlugin<Device>('Device');
    const [app, id, info, install, analytics] = await Promise.all([
      this.ask('App - getInfo()', () => getNativePlugin<App>('App')?.getInfo()),
      this.ask('Device - getId()', () => device?.getId()),
      this.ask('Device - getInfo()', () => device?.getInfo()),
      this.ask('AppsFlyer - getAppsFlyerUID()', () => this.attribution.getInstallId()),
      this.ask('FirebaseAnalytics - getAppInstanceId()', () =>
        getNativePlugin<NativeAnalytics>('FirebaseAnalytics')?.getAppInstanceId(),
      ),
    ]);
    const { attStatus, attId } = this.tracking;
    if ([app, id, info, install, analytics, attStatus()].includes(undefined)) this.description = undefined;
    const platforms: Partial<Record<string, object>> = {
      android: { advertising_id: attId(), imei: id?.identifier, app_store: 'unknown' },
      ios: { idfa: attId(), idfv: id?.identifier, att: attStatus() },
    };
    const platform = platforms[info?.platform ?? ''];
    if (!platform) return {};
    const record = {
      appsflyer_id: install,
      firebase_app_instance_id: analytics?.appInstanceId,
      app_version_name: app?.version,
      bundleIdentifier: app?.id,
      os: info?.osVersion,
      aie: String(attStatus() === AttStatusLevel.Three),
      ...platform,
    };
    return { 'vz-attribution': toHeaderJson(record) };
  }

  private async ask<Answer>(label: string, source: () => Promise<Answer> | undefined): Promise<Answer | undefined> {
    try {
      return await firstValueFrom(from(source() ?? of(undefined)).pipe(timeout(LONGEST_ANSWER)));
    } catch (error) {
      this.logger.error(`[ONBOARDING][${label}] Promise handling error from vz-attribution provider: `, error);
      return undefined;
    }
  }
}
