import { InjectionToken } from '@angular/core';
import type { FlagClient, FlagContext } from './flag-client';

export type OpenFlagClient = (
  clientSideId: string,
  context: FlagContext,
  onError: (error: unknown) => void,
) => Promise<FlagClient>;

/** A deployment without a flag service has no flags but the defaults. */
const createSilentClient = (context: FlagContext): FlagClient => ({
  waitForFlags: async () => ({}),
  getContext: () => context,
  identify: async () => ({}),
});

export const OPEN_FLAG_CLIENT = new InjectionToken<OpenFlagClient>('OPEN_FLAG_CLIENT', {
  factory: () => async (clientSideId, context, onError) => {
    if (!clientSideId) return createSilentClient(context);
    const { createRemoteClient } = await import('./remote-flag-client');
    return createRemoteClient(clientSideId, context, onError);
  },
});
