import { InjectionToken } from '@angular/core';

export const TRADING_NETWORK_DISABLED = new InjectionToken<boolean>('TRADING_NETWORK_DISABLED');

/** Tells whether an account may trade; bound by whoever knows the account's status. */
export abstract class AbstractTradingAccountStatusCalculator {}
