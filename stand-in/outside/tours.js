/** Plays the tour service: one short tour, which begins by itself for each client. */
const listeners = {};
const tell = (event, payload) => listeners[event]?.forEach((listener) => listener(payload));
const box = document.createElement('section');
box.setAttribute('role', 'dialog');
box.setAttribute('aria-label', 'Welcome tour');
box.style.cssText =
  'position:fixed;inset-block-end:80px;inset-inline-start:80px;z-index:30000;padding:16px;border-radius:12px;background:var(--background-1000);color:var(--text-0)';
box.innerHTML = '<p>This is where you find your markets.</p><button type="button">Got it</button>';
const end = (event) => {
  if (!box.isConnected) return;
  box.remove();
  tell(event);
};
box.querySelector('button').onclick = () => end('flow_completed');

globalThis.Appcues = {
  on: (event, listener) => (listeners[event] ??= []).push(listener),
  track: (event) => console.info('tours', event),
  reset: () => end('flow_aborted'),
  show(flowId) {
    document.body.append(box);
    tell('flow_started', { flowId });
  },
  identify(client, properties) {
    console.info('tours', 'identify', client, properties);
    if (this.client !== client) setTimeout(() => this.show('welcome'), 1000);
    this.client = client;
  },
};
