import { Service } from '@angular/core';
import { SwitchToReal } from '../switch-to-real';

@Service()
export class SwitchToRealAccountService extends SwitchToReal {
  /** As if the client had agreed: it leads to their real accounts. */
  async closeSwitcher(): Promise<void> {
    await this.dialogs.close(true, 'confirm');
  }
}
