// Offered to applications that are built elsewhere; no page here needs these.
import { type Filter, removeEmptyValues } from './filters';
import { StorageKeys } from './storage-keys';

export { developmentEnvironment } from './environment';
export * from './image-blob.service';

export const NonEmptyParams = (params: Filter = {}) => (Object.keys(params).length ? removeEmptyValues(params) : null);

export const DomainKeys = { DOMAIN: 'domain' } as const;

export const StAuthTokens = { StorageKeys, DomainKeys } as const;
