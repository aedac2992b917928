import { inject } from '@angular/core';
import { SchemaValidatorService } from '@wv/core/data-access';
import { type Observable, type OperatorFunction, map } from 'rxjs';
import * as z from 'zod/mini';
import { ApiConfigFlat } from '../../gateway/api-config-flat';
import { ST_ENVIRONMENT } from '../../gateway/environment';
import { type Filter, removeEmptyValues, removeEmptyValuesKeepZeros } from '../../gateway/filters';
import { SOCIAL_GATEWAY, injectBaseUrl } from '../../gateway/social-gateway';

type Id = string | number | null;
type Headers = Record<string, string>;

export abstract class ApiBaseUrlService {
  protected readonly environment = inject(ST_ENVIRONMENT);
  protected readonly apiConfigFlat = inject(ApiConfigFlat);
  readonly baseUrl = injectBaseUrl();
  readonly isMobilePlatform = this.environment.isMobilePlatform ?? false;
}

interface Request {
  id?: Id;
  path?: string | null;
  query?: ReturnType<typeof BaseApiService.getFilterParams>;
  body?: unknown;
  headers?: Headers;
}

/**
 * The gateway by positions, for services that are built elsewhere: ours take `injectSocialGateway`. Without a path, a request
 * goes to the service's own resource. It answers with the whole body, which `dataAs` reads.
 */
export abstract class BaseApiService extends ApiBaseUrlService {
  protected readonly serviceBasePath: string = '';
  private readonly gateway = inject(SOCIAL_GATEWAY);
  private readonly validator = inject(SchemaValidatorService);

  static getFilterParams(filter?: Filter | null) {
    return filter ? removeEmptyValues(filter) : undefined;
  }
  static getFilterParamsWithZeroValues(filter?: Filter | null) {
    return filter ? removeEmptyValuesKeepZeros(filter) : undefined;
  }

  get(filter?: Filter | null, id?: Id, path?: string | null, headers?: Headers): Observable<unknown> {
    return this.send('get', { id, path, query: BaseApiService.getFilterParams(filter), headers });
  }
  getPaged(filter?: Filter | null, id?: Id, path?: string | null): Observable<unknown> {
    return this.get(filter, id, path);
  }
  getOne(id?: Id, path?: string | null, filter?: Filter | null, headers?: Headers): Observable<unknown> {
    return this.get(filter, id, path, headers);
  }
  create(body: unknown, id?: Id, path?: string | null, headers?: Headers): Observable<unknown> {
    return this.send('post', { id, path, body, headers });
  }
  update(id: Id, body: unknown, path?: string | null, headers?: Headers): Observable<unknown> {
    return this.send('put', { id, path, body, headers });
  }
  patch(id?: Id, body: unknown = {}, path?: string | null, filter?: Filter | null, headers?: Headers): Observable<unknown> {
    return this.send('patch', { id, path, body, query: BaseApiService.getFilterParams(filter), headers });
  }
  patchWithZeroValues(id?: Id, body: unknown = {}, path?: string | null, filter?: Filter | null, headers?: Headers) {
    return this.send('patch', { id, path, body, query: BaseApiService.getFilterParamsWithZeroValues(filter), headers });
  }
  remove(id?: Id, path?: string | null, filter?: Filter | null): Observable<unknown> {
    return this.send('delete', { id, path, query: BaseApiService.getFilterParams(filter) });
  }

  /** The value stays inside its segment of the path. */
  replaceStringInUrl(url: string, value: string | number, placeholder = '{id}'): string {
    return url.replace(placeholder, () => encodeURIComponent(value));
  }

  /** Takes the payload out of an answer and lets only the declared shape pass. */
  protected dataAs<Schema extends z.core.$ZodType>(schema: Schema): OperatorFunction<unknown, z.output<Schema>> {
    const context = { endpoint: this.serviceBasePath };
    return map((answer) => this.validator.validate(schema, (answer as { data?: unknown } | null)?.data, context));
  }

  /** The whole answer, where more than its payload counts. */
  protected answerAs<Schema extends z.core.$ZodType>(schema: Schema): OperatorFunction<unknown, z.output<Schema>> {
    return map((answer) => this.validator.validate(schema, answer, { endpoint: this.serviceBasePath }));
  }

  private send(method: 'get' | 'post' | 'put' | 'patch' | 'delete', { id, path, headers, body, query }: Request) {
    const address = this._setResourcePath(path, id);
    // The table of refusals needs this header to recognise paths with parameters.
    const params: Headers = id && path?.includes('{id}') ? { params: JSON.stringify({ id }) } : {};
    const tag = `[SOCIAL TRADING] ${method} ${path || this.serviceBasePath}`;
    const call = { tag, headers: { ...params, ...headers }, query };
    return method === 'put' || method === 'patch'
      ? this.gateway[method](address, z.unknown(), { ...call, changes: body })
      : this.gateway[method](address, z.unknown(), { ...call, body });
  }

  private _setResourcePath(path?: string | null, id?: Id): string {
    const resource = path
      ? id
        ? this.replaceStringInUrl(path, id)
        : path
      : [this.serviceBasePath, ...(id ? [encodeURIComponent(id)] : [])].join('/');
    // What nobody fills is sent as it stands, the way browsers write it.
    return `${this.baseUrl}/${resource}`.replace(/[{}]/g, encodeURIComponent);
  }
}
