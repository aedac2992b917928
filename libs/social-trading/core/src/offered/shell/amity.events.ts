import { type } from '@ngrx/signals';
import { event } from '@ngrx/signals/events';

/** The link to the social cloud's chat. */
export const amityEvents = {
  init: event('[AmitySdk] Init Amity SDK', type<unknown>()),
  loadSuccess: event('[AmitySdk] Load Amity SDK Success'),
  loadFailure: event('[AmitySdk] Load Amity SDK Failure', type<unknown>()),
  loadChannelMessages: event('[AmitySdk] Load Channel Messages'),
  loadChannelMessagesSuccess: event('[AmitySdk] Load Channel Messages Success', type<unknown>()),
  loadChannelMessagesFailure: event('[AmitySdk] Load Channel Messages Failure', type<unknown>()),
  createChannelMessage: event('[AmitySdk] Create Channel Message', type<unknown>()),
  createChannelMessageSuccess: event('[AmitySdk] Create Channel Message Success', type<unknown>()),
  addWebsocketMessageSuccess: event('[AmitySdk] Add Websocket Message Success', type<unknown>()),
  createChannelMessageFailure: event('[AmitySdk] Create Channel Message Failure', type<unknown>()),
  logout: event('[AmitySdk] Amity SDK Logout'),
  logoutSuccess: event('[AmitySdk] Amity SDK Logout Success'),
  logoutFailure: event('[AmitySdk] Amity SDK Logout Failure', type<unknown>()),
} as const;
