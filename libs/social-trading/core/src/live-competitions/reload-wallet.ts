import { inject } from '@angular/core';
import { WalletStore } from '@members-area/data-access-account-management';

/** In a file of its own, since pages that only look at competitions need no wallet. */
export const reloadWallet = (): void => inject(WalletStore).reload();
