export const NotificationTheme = { Standard: 'standard', Warning: 'warning', Alert: 'alert' } as const;
