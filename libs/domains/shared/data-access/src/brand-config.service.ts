import { Service, signal } from '@angular/core';
import { environment } from '@wv/core/config';
import {
  BrandBuild,
  type BrandConfig,
  type BrandFeature,
  getBrandConfig,
  preRegistrationStoriesDefault,
} from '@wv/domains/shared/config';

/** What is different for the brand of this build. Before `init`, nothing is switched off. */
@Service()
export class BrandConfigService {
  private readonly config = signal<BrandConfig | undefined>(undefined);

  async init(build: string): Promise<void> {
    this.config.set(await getBrandConfig(build));
  }

  getBuildType(): BrandBuild | undefined {
    return this.config()?.buildType;
  }

  getBuildLinks(): BrandConfig['links'] | undefined {
    return this.config()?.links;
  }

  getTranslations(): BrandConfig['translations'] | undefined {
    return this.config()?.translations;
  }

  getPrelandingStories(): BrandConfig['preLandingStories'] {
    return this.config()?.preLandingStories ?? preRegistrationStoriesDefault;
  }

  getVzLandingPageFromLocalhost(): string {
    const { wv, zidu } = environment.vzLandingPageFromLocalhost;
    return this.getBuildType() === BrandBuild.ZIDU ? zidu : wv;
  }

  isFeatureEnabled(feature: BrandFeature): boolean {
    return !this.isFeatureDisabled(feature);
  }

  isFeatureDisabled(feature: BrandFeature): boolean {
    return this.config()?.disabledFeatures.includes(feature) ?? false;
  }
}
