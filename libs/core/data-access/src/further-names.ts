// Offered to applications that are built elsewhere; no page here needs these.
import type { Provider } from '@angular/core';
import { APP_INITIALIZED } from './app-initialized';
import { LogLevel } from './logging/log-level';

export const provideAppInitializedMock = (value: unknown): Provider => ({ provide: APP_INITIALIZED, useValue: value });

export const isLogLevel = (value: unknown): value is LogLevel => Object.values<unknown>(LogLevel).includes(value);
