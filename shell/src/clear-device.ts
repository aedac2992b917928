import { endPush } from '@members-area/notification-centre';
import { FIRST_FRAME } from './frame/first-frame-key';

/** What the frame clears away when its client leaves, for a session that is found to be over before there is a frame. */
export function clearDevice(): Promise<void> {
  localStorage.removeItem(FIRST_FRAME);
  return endPush();
}
