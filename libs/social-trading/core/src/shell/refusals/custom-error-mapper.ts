import type { HttpErrorResponse } from '@angular/common/http';
import type { ApiConfigFlat, FailedRequest } from '@wv/social-trading/core/gateway';
import { type ErrorRow, type ServerError, serverErrors } from './server-errors';

export interface CustomError {
  type: ServerError;
  response: HttpErrorResponse;
  request: FailedRequest;
}

type Fields = Record<string, unknown> & { reason?: readonly { target?: unknown }[] };

const names = (fields: Fields, value: unknown): boolean => !!fields.reason?.some?.(({ target }) => target === value);

/** Says what a refused request means to the client. */
export class CustomErrorMapper {
  private readonly rows: readonly ErrorRow[];

  constructor(api: ApiConfigFlat) {
    this.rows = serverErrors(api);
  }

  /** Nothing for an answer that the table doesn't know. */
  getCustomError(request: FailedRequest, response: HttpErrorResponse): CustomError | undefined {
    const row = this.rows.find((each) => isRowOf(each, request, response));
    const type = row && ('types' in row ? row.types.find((each) => isTypeOf(each, response)) : row);
    return type && { type, response, request };
  }
}

function isRowOf(row: ErrorRow, request: FailedRequest, response: HttpErrorResponse): boolean {
  if (!('types' in row)) return row.status === response.status;
  const methods: readonly string[] = [row.method].flat();
  return methods.includes(request.method) && request.url.includes(withParams(row.endpoint, request));
}

/** The request says by its header "params" what stands in place of the names in its path. */
function withParams(path: string, { headers }: FailedRequest): string {
  const params: Record<string, string | number> = JSON.parse(headers.get('params') ?? '{}');
  return Object.entries(params).reduce(
    (filled, [name, value]) => filled.replace(`{${name}}`, () => encodeURIComponent(value)),
    path,
  );
}

const isTypeOf = (type: ServerError, response: HttpErrorResponse): boolean =>
  Object.entries(type).some(([name, value]) => says(response, name, value));

function says({ status, error }: HttpErrorResponse, name: string, value: unknown): boolean {
  if (name === 'status') return status === value;
  const body: Fields = typeof error === 'object' && error ? error : {};
  if (name in body && body.reason?.length) return names(body, value);
  const payload = body['payload'] as Fields | null | undefined;
  if (typeof payload === 'object' && payload && name in payload)
    return Array.isArray(payload.reason) ? names(payload, value) : payload[name] === value;
  return name in body && body[name] === value;
}
