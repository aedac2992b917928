import { Service, inject } from '@angular/core';
import { API, environment } from '@wv/core/config';
import { Gateway, Logger } from '@wv/core/data-access';
import { getPlatform, isPhoneShell } from '@wv/core/util';
import { EligibilityFlag, EligibilityStore, UserStore, ValidationStatus } from '@wv/domains/shared/user';
import { type Observable, lastValueFrom } from 'rxjs';
import * as z from 'zod/mini';

/** Lets the community's own service tell phones what happens there. Without it, all else goes on. */
@Service()
export class SocialCloudNotificationsService {
  private readonly address = environment.socialCloudUrl + API.community.pushNotification;
  private readonly gateway = inject(Gateway);
  private readonly logger = inject(Logger);
  private readonly user = inject(UserStore);
  private readonly eligibility = inject(EligibilityStore);

  async register(deviceId: string, token: string): Promise<void> {
    if (!token) return this.logger.info('[SocialCloudNotificationsService][register] The device has no token');
    const platform = getPlatform();
    const body = { token, deviceId, userId: String(this.user.profileId() ?? ''), platform };
    const tag = '[SocialCloudNotificationsService][register]';
    await this.tell(() =>
      this.gateway.post(this.address, z.unknown(), {
        ...this.options(tag),
        body: platform === 'android' ? { ...body, provider: 'fcm' } : body,
      }),
    );
  }

  async unregister(deviceId: string): Promise<void> {
    const options = this.options('[SocialCloudNotificationsService][unregister]');
    await this.tell(() => this.gateway.delete(this.address, z.unknown(), { ...options, body: { deviceId } }));
  }

  private options(tag: string) {
    return { tag, headers: { 'X-API-Key': environment.amityApiKey } };
  }

  private async tell(request: () => Observable<unknown>): Promise<void> {
    const isMember =
      this.eligibility.isEligibleFor(EligibilityFlag.Community) &&
      this.user.validationState()?.status === ValidationStatus.Validated;
    if (isPhoneShell() && environment.amityApiKey && isMember) await lastValueFrom(request()).catch(() => undefined); // logged there
  }
}
