import { InjectionToken } from '@angular/core';
import { settings } from '@wv/core/config';

export type PromotionGroup = 'TH' | 'MY' | 'UZ';

export interface PromotionWindow {
  start: Date;
  end: Date;
  /** Lower-case codes. */
  languages: readonly string[];
  /** Where clients join it, as in "/grand-webinars". */
  page: string;
}

const COUNTRIES: Record<PromotionGroup, readonly string[]> = {
  TH: ['TH', 'LA'],
  MY: ['MY', 'BN'],
  UZ: ['UZ', 'AZ', 'KZ', 'KG', 'TJ', 'TM'],
};

export const groupOf = (country: string | null): PromotionGroup | undefined =>
  (Object.keys(COUNTRIES) as PromotionGroup[]).find((group) => COUNTRIES[group].includes(country?.toUpperCase() ?? ''));

/** When and to whom an event is announced in the header. */
export const PROMOTION_WINDOWS = new InjectionToken<Partial<Record<PromotionGroup, PromotionWindow>>>('PROMOTION_WINDOWS', {
  factory: () =>
    Object.fromEntries(
      Object.entries(settings.promotionWindows).map(([group, { start, end, ...window }]) => [
        group,
        { ...window, start: new Date(start), end: new Date(end) },
      ]),
    ),
});
