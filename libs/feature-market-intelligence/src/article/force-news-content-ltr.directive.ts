import { Directive, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { TranslocoService } from '@jsverse/transloco';
import { type LanguageCode, RTL_LANGUAGES } from '@wv/core/config';

/** Texts of an article run from left to right, unless page and article share a language that does not. */
@Directive({ selector: '[wvForceNewsContentLTR]', host: { '[style.direction]': 'direction()' } })
export class ForceNewsContentLtrDirective {
  readonly newsArticleLanguage = input('en');
  private readonly texts = inject(TranslocoService);
  private readonly language = toSignal(this.texts.langChanges$, { initialValue: this.texts.getActiveLang() });

  protected readonly direction = computed(() => {
    const language = this.language();
    const keepsDirection = RTL_LANGUAGES.includes(language as LanguageCode) && language === this.newsArticleLanguage();
    return keepsDirection ? null : 'ltr';
  });
}
