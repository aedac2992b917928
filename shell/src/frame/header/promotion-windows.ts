import { InjectionToken } from '@angular/core';

export type PromotionGroup = 'TH' | 'MY' | 'UZ';

export interface PromotionWindow {
  start: Date;
  end: Date;
  /** Lower-case codes. */
  languages: readonly string[];
}

const COUNTRIES: Record<PromotionGroup, readonly string[]> = {
  TH: ['TH', 'LA'],
  MY: ['MY', 'BN'],
  UZ: ['UZ', 'AZ', 'KZ', 'KG', 'TJ', 'TM'],
};

export const groupOf = (country: string | null): PromotionGroup | undefined =>
  (Object.keys(COUNTRIES) as PromotionGroup[]).find((group) => COUNTRIES[group].includes(country?.toUpperCase() ?? ''));

/** When and to whom an event is announced in the header. No event is planned now. */
export const PROMOTION_WINDOWS = new InjectionToken<Partial<Record<PromotionGroup, PromotionWindow>>>('PROMOTION_WINDOWS', {
  factory: () => ({}),
});
