import { inject } from '@angular/core';
import type { CanMatchFn } from '@angular/router';
import type { BrandFeature } from '@wv/domains/shared/config';
import { BrandConfigService } from './brand-config.service';

/** For a route that a brand's build may lack. */
export const brandHas =
  (feature: BrandFeature): CanMatchFn =>
  () =>
    inject(BrandConfigService).isFeatureEnabled(feature);
