import { inject } from '@angular/core';
import { SwitchToRealAccountService } from '@wv/account-forms';

export const offerSwitchToReal = (): void => void inject(SwitchToRealAccountService).openSwitchToRealAccountModal();
