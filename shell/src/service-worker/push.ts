import { PATHS, communityPage } from '@wv/core/config';

/** As the push platform delivers it. All of it comes from outside. */
interface PushMessage {
  notification?: { title?: string; body?: string };
  data?: Record<string, string>;
}

/** What a click on the notification opens: a page of the application, or a link that redirects to one. */
function addressOf({ data = {} }: PushMessage, origin: string): string {
  const home = `${origin}/${PATHS.home}`;
  const address = communityPage(data) ?? data['deeplink'] ?? '';
  const url = URL.canParse(address, origin) ? new URL(address, origin) : undefined;
  return url && (url.origin === origin || url.protocol === 'https:') ? url.href : home;
}

const pagesOf = ({ clients }: ServiceWorkerGlobalScope) => clients.matchAll({ type: 'window', includeUncontrolled: true });

function read({ data }: PushEvent): PushMessage {
  try {
    return (data?.json() ?? {}) as PushMessage;
  } catch {
    return {};
  }
}

/** Safari ends all push messages of a page after three that showed nothing. */
async function mustShow({ registration }: ServiceWorkerGlobalScope): Promise<boolean> {
  const subscription = await registration.pushManager.getSubscription();
  return !!subscription && new URL(subscription.endpoint).hostname.endsWith('.push.apple.com');
}

/** A client who is working in the application sees it there. A page that is only visible may have nobody before it. */
export async function showPush(event: PushEvent, scope: ServiceWorkerGlobalScope): Promise<void> {
  const message = read(event);
  const pages = await pagesOf(scope);
  if (pages.some(({ focused }) => focused) && !(await mustShow(scope))) return;
  const { title = scope.location.hostname, body } = message.notification ?? {};
  await scope.registration.showNotification(title, {
    body,
    icon: '/ng-mfes/assets/host/icons/application/icon-192.png',
    data: addressOf(message, scope.location.origin),
  });
}

/** In the page that is open already, if there is one: what the client has typed there may still be needed. */
export async function openPush({ notification }: NotificationEvent, scope: ServiceWorkerGlobalScope): Promise<void> {
  notification.close();
  const url = new URL(notification.data as string);
  const [page] = url.origin === scope.location.origin ? await pagesOf(scope) : [];
  if (!page) return void (await scope.clients.openWindow(url.href));
  await page.focus();
  page.postMessage({ open: url.pathname + url.search });
}
