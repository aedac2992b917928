import type { FastifyInstance } from 'fastify';
import type { World } from './world.ts';

/** One area of the gateway: it adds its routes to the server and keeps its own state. */
export type Area = (app: FastifyInstance, world: World) => void;

export interface Reason {
  target: string;
  message: string;
}

/** The gateway's refusal of a request: throw it, and the client gets { type, reason?, payload? } with the status. */
export class Refusal extends Error {
  readonly status: number;
  readonly type: string;
  readonly reason?: Reason[];
  readonly payload?: unknown;

  constructor(status: number, type: string, details: { reason?: Reason[]; payload?: unknown } = {}) {
    super(type);
    this.status = status;
    this.type = type;
    this.reason = details.reason;
    this.payload = details.payload;
  }
}

/** A refusal that names the fields at fault. */
export const badInput = (fields: Record<string, string>) =>
  new Refusal(400, 'badUserInput', { reason: Object.entries(fields).map(([target, message]) => ({ target, message })) });

export const notFound = () => new Refusal(404, 'notFoundEndpoint');

/** Reads a number out of a request; a missing or broken one is refused under its name. */
export function readNumber(source: Record<string, unknown>, name: string, fits: (value: number) => boolean = () => true): number {
  const value = source[name];
  if (typeof value !== 'number' || !Number.isFinite(value) || !fits(value)) throw badInput({ [name]: `${name} is not usable` });
  return value;
}

export function readText(source: Record<string, unknown>, name: string): string {
  const value = source[name];
  if (typeof value !== 'string' || !value.trim()) throw badInput({ [name]: `${name} is missing` });
  return value.trim();
}

export const bodyOf = (request: { body: unknown }): Record<string, unknown> =>
  typeof request.body === 'object' && request.body ? (request.body as Record<string, unknown>) : {};
