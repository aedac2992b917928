import { environment } from './environment';

/** The switches of this application with their defaults. */
export const flags = environment.featureFlags;
