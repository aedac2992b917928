import { randomUUID } from 'node:crypto';
import { checkPage } from './check-page.ts';
import type { Client } from './clients.ts';
import { type Check, type Paper, checks, papers, papersOf, providers, startCheck } from './papers.ts';
import { type Area, Refusal, badInput, bodyOf, notFound, readText } from '../gateway.ts';

const users = '/pubapi/users/v1';
const LARGEST = 5 * 1024 * 1024;

type Proof = 'Identity' | 'Residence';
/** The state of each proof by the state of the whole. */
const states = {
  NotStarted: ['Pending', 'Pending'],
  Started: ['Received', 'Started'],
  WaitingForClarification: ['Passed', 'Pending'],
  Validated: ['Passed', 'Passed'],
  Rejected: ['Received', 'Received'],
} as const satisfies Record<Client['validation'], readonly string[]>;
/** The broker's reply to earlier documents. */
const verdicts = {
  NotStarted: [],
  Started: ['Received', 'Received'],
  WaitingForClarification: ['Validated', 'Clarify'],
  Validated: ['Validated', 'Validated'],
  Rejected: ['Rejected', 'Rejected'],
} as const;

const withoutResidence = ['StandardOnlyWithPOI', 'JumioOnly', 'ShuftiProOnly', 'SumSub'];
const proofsOf = ({ validationFlow }: Client): Proof[] =>
  withoutResidence.includes(validationFlow) ? ['Identity'] : ['Identity', 'Residence'];

/** Documents that clients send, and identity checks at outside providers, whose pages are here as well. */
export const uploads: Area = (app, { clock, sessions }) => {
  /** What each client has proved since the stand-in started. */
  const proved = new Map<Client, Set<string>>();

  const now = () => Math.floor(clock.now() / 1000);
  const stateOf = (client: Client, proof: Proof) => {
    const state = states[client.validation][proof === 'Identity' ? 0 : 1];
    return state === 'Pending' && proved.get(client)?.has(proof) ? 'Received' : state;
  };
  const prove = (client: Client, proofs: readonly string[], whenAll: Client['validation']) => {
    proved.set(client, new Set([...(proved.get(client) ?? []), ...proofs]));
    if (proofsOf(client).every((proof) => stateOf(client, proof) !== 'Pending')) client.validation = whenAll;
  };

  app.addContentTypeParser('multipart/form-data', { parseAs: 'buffer' }, async (request: { headers: object }, body: Buffer) => {
    const type = (request.headers as Record<string, string>)['content-type'];
    return new Response(new Uint8Array(body), { headers: { 'content-type': type } }).formData();
  });

  app.get(`${users}/user/validation/flows`, (request) => {
    const client = sessions.clientOf(request);
    const flows = proofsOf(client).map((type) => ({ type, status: stateOf(client, type), documents: [] }));
    return { data: { flows, flowId: client.validationFlow, status: client.validation, auto: false } };
  });

  app.get(`${users}/user/validation/documents`, (request) => {
    const client = sessions.clientOf(request);
    const sent = papersOf(client).filter(({ submitted, reason }) => submitted && reason === 'validation');
    const earlier = sent.length ? [] : verdicts[client.validation];
    const documents = [
      ...earlier.map((status, at) => ({
        id: `document-${at + 1}`,
        type: at ? 'Residence' : 'Identity',
        fileName: at ? 'electricity-bill.pdf' : 'passport.jpg',
        status,
        date: '2026-11-02T10:20:00.000Z',
      })),
      ...sent.map(({ id, type, fileName, submitted }) => ({
        id,
        type,
        fileName,
        status: 'Received',
        date: new Date((submitted ?? 0) * 1000).toISOString(),
      })),
    ];
    return { data: { documents } };
  });

  app.post(`${users}/profile/documents/upload`, (request) => {
    const client = sessions.clientOf(request);
    const form = request.body instanceof FormData ? request.body : new FormData();
    const parts = Object.fromEntries(form);
    const file = parts['document'];
    if (!(file instanceof File) || !file.size) throw badInput({ document: 'There is no file' });
    if (file.size > LARGEST) throw new Refusal(413, 'fileTooLarge');
    if (file.name.includes('blurred')) throw badInput({ document: 'The document cannot be read' });
    const paper: Paper = {
      id: randomUUID(),
      type: readText(parts, 'type'),
      reason: readText(parts, 'reason'),
      request: parts['notification-id'] ? readText(parts, 'notification-id') : undefined,
      fileName: file.name,
      size: file.size,
      uploaded: now(),
      submitted: null,
    };
    papers.set(client, [...papersOf(client), paper]);
    const metadata = {
      id: paper.id,
      type: paper.type,
      file_name: paper.fileName,
      file_size: paper.size,
      mime_type: file.type,
      reason: paper.reason,
      notification_id: parts['notification-id'] ?? null,
      uploaded_at: paper.uploaded,
      submitted_at: null,
    };
    return { data: { profile_id: client.profileId, metadata } };
  });

  app.post(`${users}/profile/documents/submit`, (request) => {
    const client = sessions.clientOf(request);
    const { document_ids: ids } = bodyOf(request);
    const chosen = papersOf(client).filter(({ id }) => Array.isArray(ids) && ids.includes(id));
    if (!chosen.length || !Array.isArray(ids) || chosen.length < ids.length) throw badInput({ document_ids: 'Not uploaded' });
    for (const paper of chosen) paper.submitted = now();
    const proofs = chosen.filter(({ reason }) => reason === 'validation').map(({ type }) => type);
    if (proofs.length && client.validation !== 'Validated') prove(client, proofs, 'Started');
    return { data: {} };
  });

  for (const provider of Object.keys(providers) as Check['provider'][]) {
    app.post(`${users}/user/validation/${provider}/start`, (request) => {
      const client = sessions.clientOf(request);
      const common = { initSucceeded: true, initErrors: null, kycSaveSucceeded: true, kycSaveErrors: null };
      const reference = startCheck(client, provider);
      if (provider === 'sumSub') {
        return { data: { ...common, userReference: String(client.profileId), shortCode: reference, closeView: false } };
      }
      const redirectUrl = `${request.protocol}://${request.host}/stand-in/checks/${provider}?reference=${reference}`;
      return { data: { ...common, transactionReference: reference, redirectUrl } };
    });

    app.post(`${users}/user/validation/${provider}/submitted`, (request) => {
      const client = sessions.clientOf(request);
      const isPassed = [...checks.values()].some(
        (check) => check.client === client && check.provider === provider && check.passed,
      );
      if (!isPassed) throw new Refusal(409, 'checkNotFinished');
      const collectsBoth = client.validationFlow.endsWith('WithPORCollection');
      const isAll = collectsBoth || proofsOf(client).length === 1;
      prove(client, collectsBoth ? ['Identity', 'Residence'] : ['Identity'], isAll ? 'Validated' : 'Started');
      return { data: {} };
    });

    app.get(`/stand-in/checks/${provider}`, (request, reply) => {
      const { reference } = request.query as { reference?: string };
      return reply.type('text/html').send(checkPage(providers[provider], reference));
    });
  }

  app.post('/stand-in/checks', (request) => {
    const check = checks.get(readText(bodyOf(request), 'reference'));
    if (!check) throw notFound();
    check.passed = true;
    return { data: {} };
  });
};
