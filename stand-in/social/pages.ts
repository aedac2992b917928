import type { FastifyRequest } from 'fastify';

const MOST = 100;

/** The page of a list that the query names with `page` and `perPage`, and where it stands in the whole. */
export function pageOf<Item>({ query }: Pick<FastifyRequest, 'query'>, all: readonly Item[], usual: number) {
  const { page, perPage } = query as Record<string, string | undefined>;
  const size = Math.min(MOST, Math.max(1, Number(perPage) || usual));
  const last = Math.max(1, Math.ceil(all.length / size));
  const number = Math.min(last, Math.max(1, Number(page) || 1));
  return {
    data: all.slice((number - 1) * size, number * size),
    meta: { page: number, last_page: last, total: all.length },
  };
}

/** Values of a query that may be given once, several times or with "[]" after the name. */
export function valuesOf({ query }: Pick<FastifyRequest, 'query'>, name: string): string[] {
  const named = query as Record<string, string | string[] | undefined>;
  return [named[name] ?? named[`${name}[]`] ?? []].flat();
}
