import type { Client } from '../clients/clients.ts';
import { type Area, Refusal, bodyOf, readText } from '../gateway.ts';

export interface PushMessage {
  notification: { title: string; body: string };
  data: { deeplink: string };
}

interface Device {
  token: string;
  /** Whose messages it gets. */
  client?: Client;
}

/** The devices that know the way of push messages, and what would have been sent to them. */
export class PushDevices {
  readonly known = new Map<string, Device>();
  readonly sent: (PushMessage & { token: string })[] = [];

  send(client: Client, message: PushMessage): void {
    for (const device of this.known.values()) if (device.client === client) this.sent.push({ ...message, token: device.token });
  }
}

export const push: Area = (app, { pushDevices, sessions }) => {
  const base = '/pubapi/trades/v2/pushnotifications';
  const settings = new Map<Client, { trading: boolean; priceAlerts: boolean }>();

  app.post(`${base}/device`, (request) => {
    sessions.clientOf(request);
    const body = bodyOf(request);
    pushDevices.known.set(readText(body, 'installationId'), { token: readText(body, 'token') });
    return {};
  });
  const deviceOf = (body: Record<string, unknown>): Device => {
    const device = pushDevices.known.get(readText(body, 'installationId'));
    if (!device) throw new Refusal(400, 'errors.devices.cannotLoginUnregisteredDevice');
    return device;
  };
  app.patch(`${base}/device`, (request) => {
    sessions.clientOf(request);
    const body = bodyOf(request);
    deviceOf(body).token = readText(body, 'token');
    return {};
  });
  app.post(`${base}/login`, (request) => {
    const client = sessions.clientOf(request);
    deviceOf(bodyOf(request)).client = client;
    return {};
  });
  app.post(`${base}/logout`, (request) => {
    sessions.clientOf(request);
    deviceOf(bodyOf(request)).client = undefined;
    return {};
  });

  app.get(`${base}/settings`, (request) => settings.get(sessions.clientOf(request)) ?? { trading: true, priceAlerts: true });
  app.post(`${base}/settings`, (request) => {
    const { trading, priceAlerts } = bodyOf(request);
    settings.set(sessions.clientOf(request), { trading: trading === true, priceAlerts: priceAlerts === true });
    return {};
  });

  app.get('/stand-in/pushes', () => ({ data: pushDevices.sent }));
};
