import { randomUUID } from 'node:crypto';
import type { FastifyRequest } from 'fastify';
import type { Client } from '../clients/clients.ts';
import { type Area, Refusal, badInput, bodyOf, notFound, readText } from '../gateway.ts';

const base = '/pubapi/wv-community';

/** A picture may hold a script or a form, which would act, or ask for a password, in the name of the site that it is opened from. */
const UPLOADS_POLICY = "sandbox; script-src 'none'; frame-ancestors 'self'";

const PORTRAIT = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 112 112">
<path fill="#8fb3a9" d="M0 0h112v112H0z"/><path fill="#5d8a83" d="M0 74c24-14 50-12 112 2v36H0z"/>
<path fill="#3a2620" d="M33 58c-2-24 8-36 24-36s26 12 24 36c-1 12 3 18 6 24H27c3-6 7-12 6-24z"/>
<path fill="#f3efe6" d="M20 112c2-20 16-27 37-27s35 7 37 27z"/><path fill="#d69c7c" d="M49 70h16v18c-5 5-11 5-16 0z"/>
<ellipse fill="#e8b493" cx="57" cy="55" rx="16" ry="20"/>
<path fill="#3a2620" d="M38 57c-1-18 8-29 20-29 11 0 18 10 17 26-7-2-14-7-18-13-4 8-10 13-19 16z"/></svg>`;

interface Member {
  username: string;
  bio: string;
  /** The file id of the picture. */
  picture: string;
}

/** Members of the community and the social cloud with their pictures. Clients whose documents are not verified are no members. */
export const community: Area = (app, { clients, sessions }) => {
  const pictures = new Map([['elena', { type: 'image/svg+xml', bytes: Buffer.from(PORTRAIT) }]]);
  const members = new Map<Client, Member>(
    clients
      .filter(({ validation }) => validation === 'Validated')
      .map((client) => [client, { username: client.email.split('@')[0].replace('.', '_'), bio: '', picture: '' }]),
  );
  const [elena] = members.values();
  Object.assign(elena, {
    username: 'elena_trades',
    bio: 'I trade gold and the big currency pairs from Lisbon. Mostly swing trades, always with a stop.',
    picture: 'elena',
  });

  const memberOf = (request: FastifyRequest): Member => {
    const member = members.get(sessions.clientOf(request));
    if (!member) throw notFound();
    return member;
  };
  const refuseTaken = (username: string, asking: Member) => {
    const isTaken = [...members.values()].some((member) => member !== asking && member.username === username);
    if (isTaken || username === 'gold_trader') throw new Refusal(409, 'usernameExists');
  };

  app.get(`${base}/user/:id/profile`, (request) => {
    const { id } = request.params as { id: string };
    const { username, bio, picture } = memberOf(request);
    if (id !== String(sessions.clientOf(request).profileId)) throw notFound();
    const avatar = picture && `${request.protocol}://${request.host}/api/v3/files/${picture}/download`;
    return { id, username, bio, avatar };
  });

  app.post(`${base}/username/check`, (request) => {
    refuseTaken(readText(bodyOf(request), 'username'), memberOf(request));
    return {};
  });

  app.post(`${base}/media/uploads`, async (request) => {
    memberOf(request);
    const file = request.body instanceof FormData ? request.body.get('files') : null;
    if (!(file instanceof File) || !file.type.startsWith('image/')) throw badInput({ files: 'There is no picture' });
    const fileId = randomUUID();
    pictures.set(fileId, { type: file.type, bytes: Buffer.from(await file.arrayBuffer()) });
    return { fileId };
  });

  app.put(`${base}/user/profile`, (request) => {
    const member = memberOf(request);
    const { id, username, bio, avatarFileId } = bodyOf(request);
    if (id !== String(sessions.clientOf(request).profileId) || request.headers['vz-profile-id'] !== id) throw notFound();
    if (avatarFileId !== undefined && !pictures.has(String(avatarFileId))) throw badInput({ avatarFileId: 'Not uploaded' });
    if (username !== undefined) refuseTaken(String(username), member);
    if (username !== undefined) member.username = String(username);
    if (bio !== undefined) member.bio = String(bio);
    if (avatarFileId !== undefined) member.picture = String(avatarFileId);
    return {};
  });

  app.get('/api/v3/files/:id/download', (request, reply) => {
    const picture = pictures.get((request.params as { id: string }).id);
    if (!picture) throw notFound();
    return reply.type(picture.type).header('content-security-policy', UPLOADS_POLICY).send(picture.bytes);
  });
};
