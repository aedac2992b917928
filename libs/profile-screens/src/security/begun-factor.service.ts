import { Service, inject } from '@angular/core';
import { MfaApiService, MfaMethodTypes } from '@members-area/data-access-account-management';
import { PANEL_PATHS } from '@wv/core/config';
import { digestOf } from '@wv/core/util';
import { BEGUN_FACTOR } from '@wv/domains/shared/config';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { injectAuthService } from '@wv/tokens/auth';

/** In ms: later, clients have given up, and begin anew. */
const LIFETIME = 10 * 60_000;

/**
 * Many phones load the page anew while their owner looks up a code in another app. So this tab remembers, until the panel closes,
 * which second factor is being set up, but never its secret: the code that the client has found still counts.
 */
@Service()
export class BegunFactorService {
  private readonly api = inject(MfaApiService);
  private readonly clientId = injectAuthService().clientId;
  private readonly sidebar = inject(SidebarService);

  constructor() {
    this.sidebar.close$.subscribe(() => sessionStorage.removeItem(BEGUN_FACTOR));
  }

  async note(): Promise<void> {
    const [method, time] = [this.api.selectedMfaMethod(), `${Date.now()}`];
    sessionStorage.setItem(BEGUN_FACTOR, [method, time, await this.seal(time)].join(' '));
  }

  /** Opens the step that the client was at. */
  async goOn(): Promise<void> {
    const [begun, time, seal] = (sessionStorage.getItem(BEGUN_FACTOR) ?? '').split(' ');
    const method = Object.values(MfaMethodTypes).find((each) => each === begun);
    const isOurs = seal === (await this.seal(time)) && Date.now() - Number(time) < LIFETIME;
    if (!method || !isOurs) return sessionStorage.removeItem(BEGUN_FACTOR);
    const { AuthVerifyPage } = await import('./auth-verify.page');
    if (this.sidebar.modalOpened()) return;
    this.api.setSelectedMfaMethod(method);
    await this.sidebar.open(AuthVerifyPage, {
      type: 'card',
      beneath: [PANEL_PATHS.settings],
      componentInputs: { isBegun: true },
    });
  }

  /** Nobody else who logs in here goes on with it. */
  private seal(time: string): Promise<string> {
    return digestOf(time, this.clientId());
  }
}
