import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { commaIn } from '@wv/domains/shared/ui';

/** By the gateway's names. */
const TEXTS: Readonly<Record<string, string | undefined>> = {
  forex: 'socialTrading.Forex',
  metals: 'socialTrading.PreciousMetals',
  indices: 'socialTrading.Indices',
  stocks: 'socialTrading.Stocks',
  crypto: 'socialTrading.Crypto',
  energies: 'socialTrading.Commodities',
  algorithm: 'socialTrading.algorithm',
};

/** What a strategy trades, in the client's language: "Forex, metals". With its manager, "@elina · Forex, metals". */
@Pipe({ name: 'categories' })
export class CategoriesPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  transform(categories: readonly { name: string }[], manager = ''): string {
    const names = categories.map(({ name }) => this.translate(name));
    const traded = names.map((name, at) => (at ? name.toLocaleLowerCase() : name)).join(commaIn(this.texts.getActiveLang()));
    return [manager, traded].filter(Boolean).join(' · ');
  }

  private translate(name: string): string {
    const text = TEXTS[name.toLowerCase()];
    return text ? this.texts.translate(text) : name;
  }
}
