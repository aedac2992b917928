import { isKept, keepFile, limitKeptFiles } from './kept-files';
import { openPage } from './offline-page';
import { openPush, showPush } from './push';

/**
 * Serves the application in the background, which makes it installable. Each duty has a file of its own, and this one says
 * when it is called for.
 */
declare const self: ServiceWorkerGlobalScope;

self.addEventListener('install', (event) => event.waitUntil(self.skipWaiting()));
self.addEventListener('activate', (event) =>
  event.waitUntil(Promise.all([self.clients.claim(), self.registration.navigationPreload?.enable()])),
);

self.addEventListener('fetch', (event) => {
  const { request } = event;
  if (request.mode === 'navigate') {
    event.respondWith(openPage(event));
    event.waitUntil(limitKeptFiles());
  } else if (isKept(request, self.location.origin)) {
    event.respondWith(keepFile(request));
  }
});

self.addEventListener('push', (event) => event.waitUntil(showPush(event, self)));
self.addEventListener('notificationclick', (event) => event.waitUntil(openPush(event, self)));
