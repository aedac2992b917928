/*
 * Serves one notification per client that asks for documents, and works out the state of each from
 * what the client has sent. Uploaded papers are matched by request id and type, while the face
 * check follows its own path: start a check, have it passed, then submit it. The time of that
 * submission is kept here and appears in the next notification. Times are in seconds, except for
 * the creation date, which is an ISO string.
 */
import type { Client } from './clients.ts';
import { checks, papersOf, startCheck } from './papers.ts';
import { type Area, Refusal, bodyOf, notFound } from '../gateway.ts';

const users = '/pubapi/users/v1';
const FACE = 'doc_face_match_recognition';
const DAY = 86_400;

/** The notification that announces a client's request bears the same id. */
export const requestIdOf = ({ profileId }: Client) => `request-${profileId}`;

const WANTED = [
  { type: 'doc_source_of_funds', label: 'Source of funds', description: 'A payslip or a tax return' },
  { type: FACE, label: 'Face check', description: 'Take a picture of yourself. It is compared with your identity card.' },
  {
    type: 'doc_proof_of_residence',
    label: 'Proof of residence',
    description: 'A bill or statement from the last <b>three months</b>',
  },
  { type: 'doc_bank_statement', label: 'Bank statement', description: 'The page that shows your name and account number' },
  { type: 'doc_tax_number', label: 'Tax number', description: 'Any official letter that shows it' },
];

/** Documents that the broker asks clients for after their verification. */
export const documentRequests: Area = (app, { clock, sessions }) => {
  // Holds request ids, not clients; each id is built from the profile id, so clients don't mix.
  const viewed = new Set<string>();
  /** When each client passed the face check, in seconds since 1970. */
  const faces = new Map<Client, number>();
  // Taken once, when the routes are set up, so the dates derived from it stay the same from one
  // request to the next.
  const started = Math.floor(clock.now() / 1000);

  app.get(`${users}/scc/notifications`, (request) => {
    const client = sessions.clientOf(request);
    const id = requestIdOf(client);
    const documents = WANTED.map((document) => {
      // The last match in the list counts, so a later upload of the same type replaces an earlier
      // one in the answer.
      const paper = papersOf(client).findLast((each) => each.request === id && each.type === document.type);
      const common = { id: paper?.id ?? document.type, fileSize: paper?.size ?? 0, mimeType: 'application/pdf' };
      const early = { ...common, fileName: 'payslip-august.pdf', uploadedAt: started - DAY, submittedAt: started - DAY };
      // Before the face check is submitted both times are 0. The metadata is then present, but the
      // status is still pending.
      const face = { ...common, fileName: 'Face check', uploadedAt: faces.get(client) ?? 0, submittedAt: faces.get(client) ?? 0 };
      const sent = paper && {
        ...common,
        fileName: paper.fileName,
        uploadedAt: paper.uploaded,
        submittedAt: paper.submitted ?? 0,
      };
      // The face check ignores uploaded papers. Source of funds counts as sent a day before the
      // start until a real paper takes its place; the other types have no metadata until something
      // is uploaded.
      const metadata = document.type === FACE ? face : (sent ?? (document.type === 'doc_source_of_funds' ? early : undefined));
      // Zero counts as not submitted, so a paper with `submitted: null` becomes 0 above and stays
      // pending although it is uploaded.
      const status = metadata?.submittedAt ? 'under_review' : 'pending';
      return { ...document, status, metadata: metadata ? [metadata] : [] };
    });
    const createdAt = new Date((started - DAY) * 1000).toISOString();
    return { data: [{ ID: id, Viewed: viewed.has(id), CreatedAt: createdAt, Documents: documents }] };
  });
  app.post(`${users}/scc/viewed`, (request) => {
    const id = requestIdOf(sessions.clientOf(request));
    const { notificationIds: ids } = bodyOf(request);
    // The client's own id must be among those sent; other ids in the array are ignored.
    if (!Array.isArray(ids) || !ids.includes(id)) throw notFound();
    viewed.add(id);
    return { data: {} };
  });
  app.post(`${users}/user/validation/jumio/documentverification/start`, (request) => {
    const client = sessions.clientOf(request);
    if (bodyOf(request).brandAccountNotificationId !== requestIdOf(client)) throw notFound();
    // Registers the check as not yet passed. This comes after the id is compared, so a refused
    // request leaves no check behind.
    const transactionReference = startCheck(client, 'jumio');
    const redirectUrl = `${request.protocol}://${request.host}/stand-in/checks/jumio?reference=${transactionReference}`;
    const common = { initSucceeded: true, initErrors: null, kycSaveSucceeded: true, kycSaveErrors: null };
    return { data: { ...common, transactionReference, redirectUrl } };
  });
  app.post(`${users}/scc/face-match-recognition-submitted/:id`, (request) => {
    const client = sessions.clientOf(request);
    if ((request.params as { id: string }).id !== requestIdOf(client)) throw notFound();
    // One passed check of this client is enough, whichever provider it was started with.
    if (![...checks.values()].some((check) => check.client === client && check.passed))
      throw new Refusal(409, 'checkNotFinished');
    faces.set(client, Math.floor(clock.now() / 1000));
    return { data: {} };
  });
};
