import { loadScript } from '@wv/core/util';

/** The views that the chat can be opened at. */
export const NavigationView = {
  Main: 'Main',
  Messenger: 'Messenger',
  LiveChat: 'Live Chat',
  LiveChatOnlineChat: 'LiveChatOnlineChat',
  Email: 'Email',
  EmailInfo: 'EmailInfo',
  DetailedQuestion: 'DetailedQuestion',
  HealthCheck: 'HealthCheck',
  LivechatSearch: 'LivechatSearch',
  NotificationDetails: 'NotificationDetails',
  ContactForm: 'ContactForm',
} as const;
export type NavigationView = (typeof NavigationView)[keyof typeof NavigationView];

/** The outside service's element. Without a view, `open` closes a chat that is open. */
export interface LivechatWidget extends HTMLElement {
  open(options?: { navigationView: NavigationView }): void;
}

const ELEMENT = 'livechat-widget';
const SCRIPT = '/widgets/livechat/main.js';

/** Brings a new chat into the page. After a failure nothing of it is left, and it can be tried again. */
export async function loadLivechatWidget(host: string): Promise<LivechatWidget> {
  const widget = document.createElement(ELEMENT) as LivechatWidget;
  widget.setAttribute('is-pwa', 'true');
  widget.setAttribute('theme', 'new');
  widget.classList.add('fs-exclude'); // from recordings of the session: its attributes say who the client is
  document.body.append(widget);
  try {
    if (!customElements.get(ELEMENT)) await loadScript(host + SCRIPT);
    if (typeof widget.open !== 'function') throw new Error('The live chat broke off while it started');
    return widget;
  } catch (error) {
    widget.remove();
    throw error;
  }
}
