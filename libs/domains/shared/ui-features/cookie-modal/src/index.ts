export * from './cookie-modal.service';
export type { CookieSettings } from './cookie-settings';
