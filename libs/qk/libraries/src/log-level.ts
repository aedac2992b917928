export const QkLogLevel = { Log: 'log', Info: 'info', Warn: 'warn', Error: 'error', Fatal: 'fatal' } as const;
export type QkLogLevel = (typeof QkLogLevel)[keyof typeof QkLogLevel];
