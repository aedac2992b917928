import { Pipe, type PipeTransform, inject } from '@angular/core';
import { type KeyTable, enumToTranslationKey } from '@wv/social-trading/core/keys';
import { StTranslationService, type TextValues } from './translation.service';

/** The text of a value that the gateway names; nothing for one that the table doesn't know. */
@Pipe({ name: 'translateDynamic' })
export class TranslateDynamicPipe implements PipeTransform {
  private readonly texts = inject(StTranslationService);

  transform(value: string | null | undefined, table: KeyTable, params: TextValues = {}): string {
    return value ? this.texts.translate(enumToTranslationKey(value, table), params) : '';
  }
}
