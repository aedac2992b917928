import { Service } from '@angular/core';
import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';

/** The trading platform's socket is to follow this account. */
export const initSTWebSocketUri = event('[Bridge] Init ST WebSocket URI', type<{ login: number; isTrading: boolean }>());

@Service()
export class BridgeService {
  initSTWebSocketUri(account: { login: number; isTrading: boolean }) {
    return initSTWebSocketUri(account);
  }
}
