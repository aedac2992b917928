export * from './inbox/date-groups';
export * from './inbox/notification-records';
export * from './inbox/notifications-api.service';
export * from './inbox/notifications.store';
export * from './inbox/unread-poll';
export * from './notification-pages';
export * from './preferences/notifications-settings.store';
export * from './preferences/preference-records';
