import { settings } from '@wv/core/config';
import { type LDContext, initialize } from 'launchdarkly-js-client-sdk';
import type { FlagClient, FlagContext } from './flag-client';

export function createRemoteClient(clientSideId: string, context: FlagContext, onError: (error: unknown) => void): FlagClient {
  const baseUrl = settings.flagService && new URL(settings.flagService, location.origin).href.replace(/\/$/, '');
  const host = baseUrl ? { baseUrl, streamUrl: baseUrl, eventsUrl: baseUrl } : {};
  // Its goals are page views and clicks, which the kit would report under the client's number.
  const client = initialize(clientSideId, context as LDContext, { fetchGoals: false, diagnosticOptOut: false, ...host });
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
