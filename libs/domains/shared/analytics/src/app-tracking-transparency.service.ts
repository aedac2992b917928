import { Service, signal } from '@angular/core';
import { getNativePlugin } from '@wv/core/util';

type TrackingStatus = 'Not Determined' | 'Restricted' | 'Denied' | 'Authorized';

/** The plugin "AdvertisingId" of the phone shell. */
interface AdvertisingIdPlugin {
  getAdvertisingStatus(): Promise<{ status: TrackingStatus }>;
  /** Makes the system ask. */
  requestTracking(): Promise<{ value: TrackingStatus }>;
  getAdvertisingId(): Promise<{ id: string; status: TrackingStatus }>;
}

export const AttStatusLevel = { Zero: 0, One: 1, Two: 2, Three: 3 } as const;
export type AttStatusLevel = (typeof AttStatusLevel)[keyof typeof AttStatusLevel];

/** As the system itself counts them. */
const LEVELS: Record<TrackingStatus, AttStatusLevel> = { 'Not Determined': 0, Restricted: 1, Denied: 2, Authorized: 3 };

/** Knows whether the owner of a phone lets us follow them across applications, and asks them once. */
@Service()
export class AppTrackingTransparencyService {
  private readonly level = signal<AttStatusLevel | undefined>(undefined);
  private readonly id = signal<string | undefined>(undefined);
  readonly attStatus = this.level.asReadonly();
  readonly attId = this.id.asReadonly();

  /** Resolves to nothing in a browser, and as long as the owner has not decided. */
  async init(): Promise<{ id: string | null; status: TrackingStatus } | undefined> {
    const phone = getNativePlugin<AdvertisingIdPlugin>('AdvertisingId');
    if (!phone) return;
    let { status } = await phone.getAdvertisingStatus();
    this.level.set(LEVELS[status]);
    if (status === 'Not Determined') {
      status = (await phone.requestTracking()).value;
      this.level.set(LEVELS[status]);
    }
    if (status === 'Denied' || status === 'Restricted') return { id: null, status };
    if (status !== 'Authorized') return;
    const answer = await phone.getAdvertisingId();
    this.id.set(answer.id);
    return answer;
  }
}
