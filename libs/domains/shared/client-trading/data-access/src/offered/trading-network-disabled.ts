import { InjectionToken } from '@angular/core';

export const TRADING_NETWORK_DISABLED = new InjectionToken<boolean>('TRADING_NETWORK_DISABLED');
