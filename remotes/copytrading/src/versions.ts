import type { Versions } from '@wv/core/containers';

/** Written into the build. */
declare const VERSIONS: Versions;

export const versions = VERSIONS;
