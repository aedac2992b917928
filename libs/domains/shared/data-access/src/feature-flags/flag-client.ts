import { InjectionToken } from '@angular/core';

export type FlagValues = Readonly<Record<string, unknown>>;
/** For whom the flags are asked: one kind of context, or with the kind "multi" a member for each kind. */
export type FlagContext = Readonly<{ kind: string } & Record<string, unknown>>;

/** The remote flag service, as far as the application uses it. */
export interface FlagClient {
  waitForFlags(timeoutSeconds: number): Promise<FlagValues>;
  getContext(): FlagContext;
  identify(context: FlagContext): Promise<FlagValues>;
}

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
