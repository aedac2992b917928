export * from './livechat-button';
export * from './livechat.service';
export { NavigationView } from './livechat-widget';
