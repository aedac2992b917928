import type { Provider } from '@angular/core';
import { APP_INITIALIZED } from '../app-initialized';

export const provideAppInitializedMock = (value: unknown): Provider => ({ provide: APP_INITIALIZED, useValue: value });
