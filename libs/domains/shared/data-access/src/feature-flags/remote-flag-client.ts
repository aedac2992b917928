import { type LDContext, initialize } from 'launchdarkly-js-client-sdk';
import type { FlagClient, FlagContext } from './flag-client';

export function createRemoteClient(clientSideId: string, context: FlagContext, onError: (error: unknown) => void): FlagClient {
  const client = initialize(clientSideId, context as LDContext, { diagnosticOptOut: false });
  client.on('error', onError);
  return {
    async waitForFlags(timeoutSeconds) {
      await client.waitForInitialization(timeoutSeconds);
      return client.allFlags();
    },
    getContext: () => client.getContext() as FlagContext,
    identify: (next) => client.identify(next as LDContext),
  };
}
