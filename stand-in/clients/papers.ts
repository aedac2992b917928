import { randomInt, randomUUID } from 'node:crypto';
import type { Client } from './clients.ts';

export const providers = { jumio: 'Jumio', shuftiPro: 'ShuftiPro', sumSub: 'SumSub' } as const;

export interface Paper {
  id: string;
  type: string;
  reason: string;
  /** The id of the broker's request that it answers. */
  request?: string;
  fileName: string;
  size: number;
  /** In seconds since 1970, as is the next. */
  uploaded: number;
  submitted: number | null;
}
/** An identity check at a provider, known there by its reference. */
export interface Check {
  client: Client;
  provider: keyof typeof providers;
  passed: boolean;
}

/** What each client has uploaded. */
export const papers = new WeakMap<Client, Paper[]>();
export const papersOf = (client: Client): Paper[] => papers.get(client) ?? [];

export const checks = new Map<string, Check>();

export function startCheck(client: Client, provider: Check['provider']): string {
  const reference = provider === 'sumSub' ? String(randomInt(100_000, 1_000_000)) : randomUUID();
  checks.set(reference, { client, provider, passed: false });
  return reference;
}
