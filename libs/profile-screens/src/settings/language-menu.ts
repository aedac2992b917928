import { Component } from '@angular/core';
import { TranslocoPipe } from '@jsverse/transloco';
import type { LanguageCode } from '@wv/core/config';
import { IconComponent } from '@wv/design-system/icon';
import { injectOfferedLanguages, injectOpenInLanguage, pageLanguage } from '@wv/domains/shared/data-access';

/** Leads to the same page in another language. A native list: it is there before any other control is loaded. */
@Component({
  selector: 'app-language-menu',
  imports: [IconComponent, TranslocoPipe],
  template: `
    <wv-ion-icon name="globe-02" [size]="16" />
    <select
      #menu
      translate="no"
      [style.--letters]="letters"
      [attr.aria-label]="'entry_language' | transloco"
      [disabled]="languages().length < 2"
      (change)="open(menu.value)"
      (keydown.arrowdown)="showAll($event, menu)"
      (keydown.arrowup)="showAll($event, menu)"
    >
      @for (language of languages(); track language.code) {
        <option [value]="language.code" [selected]="language.code === current">{{ language.title }}</option>
      }
    </select>
    <wv-ion-icon name="chevron-down" [size]="16" />
  `,
  styleUrl: './language-menu.css',
})
export class LanguageMenuComponent {
  protected readonly current = pageLanguage();
  protected readonly languages = injectOfferedLanguages(this.current);
  protected readonly letters = this.languages().find(({ code }) => code === this.current)?.title.length;
  private readonly openInLanguage = injectOpenInLanguage();

  protected open(chosen: string): void {
    this.openInLanguage(chosen as LanguageCode);
  }

  /** An arrow on the closed list would choose the next language at once, and nobody could get past that. */
  protected showAll(event: Event, menu: HTMLSelectElement): void {
    if (!('showPicker' in menu)) return;
    event.preventDefault();
    menu.showPicker();
  }
}
