import { inject } from '@angular/core';
import { APP_REVISION, ZiduAppIds } from '@wv/core/config';
import { getNativePlugin, getPlatform } from '@wv/core/util';
import { PwaInfoStore } from '@wv/domains/shared/data-access';
import { UserStore } from '@wv/domains/shared/user';
import { injectAuthService } from '@wv/tokens/auth';
import { BugReportImageUploadService } from './image-upload.service';

interface NativeApp {
  getInfo(): Promise<{ id: string; version: string; build: string }>;
}

const nameEnvironment = (address: string | null): string => /local|dev|test|staging/.exec(address ?? '')?.[0] ?? 'production';

/** Puts together what developers need besides a tester's own words. Needs an injection context. */
export function injectReportDetails(): (replay?: string) => Promise<string> {
  const user = inject(UserStore);
  const info = inject(PwaInfoStore);
  const { isAuthenticated } = injectAuthService();
  const revision = inject(APP_REVISION, { optional: true });
  const images = inject(BugReportImageUploadService).imagesUrl;

  const describeClient = () => {
    const server = user.currentAccount()?.serverInfo;
    return {
      email: user.email(),
      profileId: user.profileId(),
      brand: user.brandName(),
      serverId: server?.id ?? '',
      serverType: server?.platformType ?? '',
      accountId: user.tradingAccountId() ?? '',
      idfa: user.idfa() ?? '',
    };
  };
  const describePhone = async () => {
    const app = await getNativePlugin<NativeApp>('App')?.getInfo();
    const name = app && ZiduAppIds.has(app.id.toLowerCase()) ? 'zidu' : 'wv';
    return app && { appVersion: app.version, appBuild: app.build, app: name };
  };
  return async (replay) => {
    const domain = info.membersAreaBaseUrl();
    const details = {
      ...(isAuthenticated() && describeClient()),
      client: getPlatform(),
      ...(await describePhone()),
      images: images(),
      env: nameEnvironment(domain),
      revision,
      fullStoryUrl: replay,
      domain,
    };
    return `[METADATA]\n${JSON.stringify(details)}\n[ENDMETADATA]`;
  };
}
