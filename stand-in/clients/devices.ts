/*
 * Keeps a list of devices for each client and serves it over HTTP. A log-in passes through
 * `enter`, which finds the device by the key in the request's headers or adds a new one. The
 * routes then list the devices, change their trust or end their sessions, and both sides work on
 * the same device objects. A change made by a route is therefore what `isTrusted` sees at the next
 * log-in.
 */
import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Client } from './clients.ts';
import type { Clock } from '../clock.ts';
import { type Area, bodyOf, notFound, readText } from '../gateway.ts';
import { ofEach } from '../of-each.ts';

interface Device {
  deviceKey: string;
  deviceName: string;
  deviceOs: string;
  deviceBrowser: string;
  userAgent: string;
  city: string | null;
  countryCode: string | null;
  ip: string;
  lastLogin: string;
  trusted: boolean;
}

/**
 * The first name in the list that occurs wins, so the order matters. Edge's agent also contains
 * Chrome and Safari, Chrome's contains Safari, Android's contains Linux and an iPhone's contains
 * Mac.
 */
const nameIn = (userAgent: string, names: string[]) => names.find((name) => userAgent.includes(name)) ?? 'Unknown';

/** The devices from which each client has logged in. */
export class Devices {
  private readonly clock: Clock;

  constructor(clock: Clock) {
    this.clock = clock;
  }

  readonly of = ofEach((_client: Client): Device[] => [
    {
      deviceKey: 'phone-of-old',
      deviceName: 'Mobile Safari',
      deviceOs: 'iOS',
      deviceBrowser: 'Safari',
      userAgent: 'Mozilla/5.0 (iPhone)',
      city: 'Limassol',
      countryCode: 'CY',
      ip: '192.0.2.17',
      lastLogin: '2026-11-30T18:04:11.000Z',
      trusted: true,
    },
  ]);

  /**
   * The comparison is strict, so a missing key or one that isn't a string matches no device.
   */
  isTrusted(client: Client, key: unknown): boolean {
    return this.of(client).some(({ deviceKey, trusted }) => deviceKey === key && trusted);
  }

  /** Notes a log-in: a device that names its key is known again. */
  enter(client: Client, { headers, ip }: FastifyRequest, trust: boolean): Device {
    const userAgent = headers['user-agent'] ?? '';
    const deviceBrowser = nameIn(userAgent, ['Edg', 'Chrome', 'Firefox', 'Safari']);
    const about = {
      deviceBrowser,
      deviceName: deviceBrowser,
      deviceOs: nameIn(userAgent, ['Windows', 'Android', 'iPhone', 'Mac', 'Linux']),
    };
    const lastLogin = new Date(this.clock.now()).toISOString();
    const devices = this.of(client);
    const known = devices.find(({ deviceKey }) => deviceKey === headers['vz-device-key']);
    // An unknown or missing key leads to a fresh one made here; the key that was sent is not
    // adopted.
    const device = known ?? {
      deviceKey: randomUUID(),
      trusted: false,
      city: null,
      countryCode: null,
      ip,
      userAgent,
      lastLogin,
      ...about,
    };
    // New devices go to the front, while a known one keeps its place.
    if (!known) devices.unshift(device);
    // This changes the listed object itself. Trust is only ever added here: a log-in without
    // `trust` leaves a trusted device trusted. City and country stay as they were.
    return Object.assign(device, { ip, userAgent, lastLogin, ...about, trusted: device.trusted || trust });
  }
}

/** The list of devices, which a client may trust or log out. */
export const deviceList: Area = (app, { devices, sessions }) => {
  const base = '/pubapi/users/v1/authentication/devices';
  const answer = (client: Client) => ({
    data: {
      userDevices: devices
        .of(client)
        .map((device) => ({ ...device, loggedIn: sessions.isOpenOn(client, device.deviceKey), allowTrust: true })),
    },
  });
  // Wraps the work of the three POST routes. The key is looked up among the client's own devices
  // only, so another client's key ends as not found, and the answer is the list after the change.
  const change = (work: (client: Client, device: Device) => void) => (request: FastifyRequest) => {
    const client = sessions.clientOf(request);
    const key = readText(bodyOf(request), 'deviceKey');
    const device = devices.of(client).find(({ deviceKey }) => deviceKey === key);
    if (!device) throw notFound();
    work(client, device);
    return answer(client);
  };

  app.get(base, (request) => answer(sessions.clientOf(request)));
  app.post(
    `${base}/trust`,
    change((_, device) => (device.trusted = true)),
  );
  app.post(
    `${base}/untrust`,
    change((_, device) => (device.trusted = false)),
  );
  // Ends sessions but leaves the device and its trust in the list.
  app.post(
    `${base}/logout`,
    change((client, { deviceKey }) => sessions.endOn(client, deviceKey)),
  );
};
