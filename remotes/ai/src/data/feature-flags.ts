import { InjectionToken, type Provider } from '@angular/core';
import type { environment } from '../environment';

export type AiFeatureFlags = typeof environment.featureFlags;

/** What the assistant offers. */
export const AI_FEATURE_FLAGS = new InjectionToken<AiFeatureFlags>('AI feature flags');

export const provideFeatureFlagsService = (flags: AiFeatureFlags): Provider => ({ provide: AI_FEATURE_FLAGS, useValue: flags });
