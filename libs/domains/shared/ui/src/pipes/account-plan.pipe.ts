import { Pipe, type PipeTransform, inject } from '@angular/core';
import { BrandConfigService } from '@wv/domains/shared/data-access';

/** The translation key of an account plan's name, which each brand chooses; a plan without one keeps its own. */
@Pipe({ name: 'accountPlan' })
export class AccountPlanPipe implements PipeTransform {
  private readonly brand = inject(BrandConfigService);

  transform(plan: string): string {
    const keys: Partial<Record<string, string>> = this.brand.getTranslations()?.accountPlanKeysMap ?? {};
    return keys[plan] ?? plan;
  }
}
