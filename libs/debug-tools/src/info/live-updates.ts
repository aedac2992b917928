import { getNativePlugin } from '@wv/core/util';

/** What the phone's live updates tell of one application. */
export interface LiveUpdateStatus {
  /** The application's id at the live-update service. */
  appId: string;
  syncStatus: string;
  error?: { message: string; step: string };
  hasUpdates: boolean;
}

/** The plugin of the phone shell that brings newer pages than those it was installed with. */
interface LiveUpdates {
  getStatus(): Promise<{ syncStarted: boolean; applications: Partial<Record<string, LiveUpdateStatus>> }>;
}

export const readLiveUpdates = () => getNativePlugin<LiveUpdates>('LiveUpdates')?.getStatus();
