import { isSameDay, subDays } from 'date-fns';
import type { Notification } from './notification-records';

export const DATE_GROUPS = ['today', 'yesterday', 'last7Days', 'last30Days', 'older'] as const;
export type DateGroup = (typeof DATE_GROUPS)[number];

function groupOf(time: Date, now: Date): DateGroup {
  if (isSameDay(time, now)) return 'today';
  if (isSameDay(time, subDays(now, 1))) return 'yesterday';
  if (time > subDays(now, 7)) return 'last7Days';
  return time > subDays(now, 30) ? 'last30Days' : 'older';
}

/** By the client's own calendar; pinned ones are in none of the groups. */
export function groupNotificationsByDate(notifications: readonly Notification[]): Record<DateGroup, Notification[]> {
  const now = new Date();
  const groups: Record<DateGroup, Notification[]> = { today: [], yesterday: [], last7Days: [], last30Days: [], older: [] };
  for (const notification of notifications) {
    if (!notification.isPinned) groups[groupOf(new Date(notification.generationTime), now)].push(notification);
  }
  return groups;
}
