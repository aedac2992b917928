import { Service, linkedSignal } from '@angular/core';
import { injectAuthService } from '@wv/tokens/auth';
import type { Tier } from './tiers';

/** The tier whose benefits the client is looking at as if it were theirs. */
@Service()
export class LoyaltyPreviewModeService {
  private readonly tier = linkedSignal<string | null, Tier | undefined>({
    source: injectAuthService().clientId,
    computation: () => undefined,
  });
  readonly preview = this.tier.asReadonly();

  setPreview(tier?: Tier): void {
    this.tier.set(tier);
  }
}
