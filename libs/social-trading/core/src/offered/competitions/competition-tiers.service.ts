import { Service } from '@angular/core';
import { BaseApiService } from '../gateway/base-api.service';

/** The tiers of the tiered competitions, by the operations that every service has. */
@Service()
export class CompetitionTiersService extends BaseApiService {
  protected override readonly serviceBasePath = this.apiConfigFlat.competitionsGetCompetitionTiers;
}
