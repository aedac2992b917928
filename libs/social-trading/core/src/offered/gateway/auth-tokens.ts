import { StorageKeys } from '../../gateway/storage-keys';

export const DomainKeys = { DOMAIN: 'domain' } as const;

export const StAuthTokens = { StorageKeys, DomainKeys } as const;
