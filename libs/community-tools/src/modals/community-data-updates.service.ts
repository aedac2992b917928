import { Service } from '@angular/core';
import { Subject } from 'rxjs';

export interface ProfileUpdate {
  userId: string;
  displayName: string;
  description: string;
  /** Empty while the picture is the same. */
  avatarFileUrl: string;
}

/** Tells the community's pages what another one has changed. Events from before a page subscribed are not repeated. */
@Service()
export class CommunityDataUpdatesService {
  readonly postCreated = new Subject<unknown>();
  readonly postUpdated = new Subject<unknown>();
  readonly postRemoved = new Subject<unknown>();
  readonly profileUpdated = new Subject<ProfileUpdate>();
  readonly fullScreenModalOpen = new Subject<unknown>();
  readonly postLiveStatusUpdated = new Subject<unknown>();
  readonly tagUpdated = new Subject<unknown>();
  readonly refetchCommunityById = new Subject<unknown>();
}
