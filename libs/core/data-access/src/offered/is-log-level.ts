import { LogLevel } from '../logging/log-level';

export const isLogLevel = (value: unknown): value is LogLevel => Object.values<unknown>(LogLevel).includes(value);
