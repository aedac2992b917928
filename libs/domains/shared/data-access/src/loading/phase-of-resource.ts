import type { Resource } from '@angular/core';
import type { Phase } from './with-load';

/** For the list state of a page that loads its own list. */
export const phaseOfResource = (resource: Resource<unknown>): Phase =>
  resource.isLoading() ? 'loading' : resource.error() ? 'failed' : 'loaded';
