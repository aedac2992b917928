import type { FastifyRequest } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { type Area, badInput, bodyOf, notFound } from '../gateway.ts';
import { ofEach } from '../of-each.ts';

const base = '/pubapi/client-communication/v1/ncs/api/profile/settings';

/** The types of each category, and the channels that are off at first. */
const TREE: Record<string, Record<string, string[]>> = {
  account: { security: [], documents: [] },
  trading: { executed: ['email'], targets: [], expired: ['push', 'inbox', 'email'], margin: [] },
  priceAlerts: { priceAlert: [] },
  marketing: { offers: [], news: ['push', 'inbox', 'email'] },
};
const CHANNELS = ['push', 'inbox', 'email'];

/** What each client wants to hear about. Names are keys of the application's own texts. */
export const notificationSettings: Area = (app, { sessions }) => {
  const types = Object.values(TREE).flatMap((each) => Object.entries(each));
  /** The ids of what is switched off. */
  const switchedOff = ofEach(
    (_client: Client) => new Set(types.flatMap(([type, channels]) => channels.map((channel) => `${type}-${channel}`))),
  );
  const offOf = (request: FastifyRequest) => switchedOff(sessions.clientOf(request));
  const change = (request: FastifyRequest, id: string) => {
    const { is_enabled: isEnabled } = bodyOf(request);
    if (typeof isEnabled !== 'boolean') throw badInput({ is_enabled: 'is_enabled is missing' });
    if (isEnabled) offOf(request).delete(id);
    else offOf(request).add(id);
    return { data: {} };
  };

  app.get(base, (request) => {
    const off = offOf(request);
    const common = { custom_delivery: false, custom_delivery_rules: {} };
    const categories = Object.entries(TREE).map(([category, types]) => ({
      ...common,
      id: category,
      category_type: category,
      name_key: `notif_category_${category}`,
      description_key: `notif_category_${category}_about`,
      enabled: !off.has(category),
      types: Object.keys(types).map((type) => {
        const channels = CHANNELS.map((channel) => ({
          id: `${type}-${channel}`,
          type: channel.toUpperCase(),
          enabled: !off.has(`${type}-${channel}`),
          name_key: `notif_channel_${channel}`,
          description_key: `notif_channel_${channel}`,
        }));
        return {
          ...common,
          id: type,
          type,
          name_key: `notif_type_${type}`,
          description_key: `notif_type_${type}_about`,
          override_global_pause: type === 'margin',
          override_overnight_pause: type === 'margin',
          enabled: channels.some(({ enabled }) => enabled),
          channels,
        };
      }),
    }));
    const overnight = { enabled: false, start_time: '22:00', end_time: '07:00' };
    const push = { paused_notifications: false, browser_push_enabled: true, mobile_push_enabled: true };
    return { data: { ...push, overnight_restrictions: overnight, categories } };
  });
  app.put(`${base}/categories/:category`, (request) => {
    const { category } = request.params as Record<string, string>;
    if (!Object.hasOwn(TREE, category)) throw notFound();
    return change(request, category);
  });
  app.put(`${base}/categories/:category/types/:type/channels/:channel`, (request) => {
    const { category, type, channel } = request.params as Record<string, string>;
    const isKnown = Object.hasOwn(TREE[category] ?? {}, type) && CHANNELS.some((each) => channel === `${type}-${each}`);
    if (!isKnown) throw notFound();
    return change(request, channel);
  });
};
