import { Pipe, type PipeTransform, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';

/** `Intl.ListFormat` would add an "and", and puts nothing between two values in Chinese. */
const COMMAS: Readonly<Record<string, string | undefined>> = { ar: '، ', ur: '، ', cn: '，', tw: '，', jp: '、' };

export const commaIn = (language: string): string => COMMAS[language] ?? ', ';

/** Values beside one another, without the empty ones: `{{ [account.name, amount] | listed }}` */
@Pipe({ name: 'listed' })
export class ListedPipe implements PipeTransform {
  private readonly texts = inject(TranslocoService);

  transform(values: readonly (string | null | undefined)[]): string {
    return values.filter(Boolean).join(commaIn(this.texts.getActiveLang()));
  }
}
