import { Service, inject } from '@angular/core';
import { Title } from '@angular/platform-browser';
import { type RouterStateSnapshot, TitleStrategy } from '@angular/router';
import { TranslocoService } from '@jsverse/transloco';
import type { Subscription } from 'rxjs';

/** Names every page in the client's language. The `title` of a route is the key of a text, or a name that needs none. */
@Service()
export class PageTitles extends TitleStrategy {
  private readonly title = inject(Title);
  private readonly texts = inject(TranslocoService);
  private pending?: Subscription;

  override updateTitle(page: RouterStateSnapshot): void {
    const key = this.buildTitle(page);
    this.pending?.unsubscribe();
    // The texts may still be loading.
    this.pending = this.texts
      .selectTranslate<string>('members_area')
      .subscribe((area) => this.title.setTitle(key ? `${this.nameOf(key)} · ${area}` : area));
  }

  /** A name can come from the address, and every record has members such as "constructor" that are no texts. */
  private nameOf(key: string): string {
    const isText = Object.hasOwn(this.texts.getTranslation(this.texts.getActiveLang()), key);
    return isText ? this.texts.translate(key) : key;
  }
}
