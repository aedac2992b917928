import { Pipe, type PipeTransform, inject } from '@angular/core';
import { StTranslationService, type TextValues } from './translation.service';

/** Pure: each language has pages of its own, so a text never changes while it is shown. */
@Pipe({ name: 'translate' })
export class TranslatePipe implements PipeTransform {
  private readonly texts = inject(StTranslationService);

  transform(key: string | null | undefined, isRaw = false, params: TextValues = {}): string {
    return this.texts.translate(key, params, isRaw);
  }
}
