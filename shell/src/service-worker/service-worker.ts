import { isKept, keepFile, limitKeptFiles } from './kept-files';
import { openPage } from './offline-page';
import { openPush, showPush } from './push';
import type { WorkerScope } from './worker-scope';

/**
 * Serves the application in the background, which makes it installable. Each duty has a file of its own, and this one says
 * when it is called for.
 */
const scope = globalThis as unknown as WorkerScope;

scope.addEventListener('install', (event) => event.waitUntil(scope.skipWaiting()));
scope.addEventListener('activate', (event) =>
  event.waitUntil(Promise.all([scope.clients.claim(), scope.registration.navigationPreload?.enable()])),
);

scope.addEventListener('fetch', (event) => {
  const { request } = event;
  if (request.mode === 'navigate') {
    event.respondWith(openPage(event));
    event.waitUntil(limitKeptFiles());
  } else if (isKept(request, scope.location.origin)) {
    event.respondWith(keepFile(request));
  }
});

scope.addEventListener('push', (event) => event.waitUntil(showPush(event, scope)));
scope.addEventListener('notificationclick', (event) => event.waitUntil(openPush(event, scope)));
