/*
 * Completes a log-in once the client has been accepted. The device is noted first, because the
 * session is started on its key, which may have just been made.
 */
import type { FastifyReply, FastifyRequest } from 'fastify';
import type { Client } from './clients.ts';
import type { World } from '../world.ts';

/**
 * The default is the first real account that is neither an investor's nor a competition's. Failing
 * that it is the first account, and with no accounts the id is undefined.
 */
export const about = ({ profileId, brand, accounts }: Client) => ({
  profileId,
  brandName: brand,
  defaultTradingAccountId: (
    accounts.find(({ role, real }) => real && role !== 'INVESTOR' && role !== 'COMPETITION') ?? accounts[0]
  )?.id,
});

/** Opens a session for an accepted client and returns the answer to a log-in. */
export function enter(
  { devices, sessions }: World,
  request: FastifyRequest,
  reply: FastifyReply,
  client: Client,
  shouldTrust = false,
) {
  const { deviceKey, trusted } = devices.enter(client, request, shouldTrust);
  const { cookie, tokens } = sessions.start(client, deviceKey);
  reply.header('set-cookie', cookie);
  const device = { deviceKey, deviceGroupKey: `group-${client.profileId}`, trusted, trustDurationDays: 30 };
  return { data: { ...about(client), ...tokens, mfaRequired: false, ...device } };
}
