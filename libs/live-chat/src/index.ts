export * from './livechat-back-button.service';
export * from './livechat-button';
export * from './livechat.service';
export { NavigationView } from './livechat-widget';
export * from './session/livechat-session-api.service';
export * from './session/livechat-session-sharing.service';
export * from './offered';
