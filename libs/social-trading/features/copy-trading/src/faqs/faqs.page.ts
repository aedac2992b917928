import { Component, inject } from '@angular/core';
import { RouterLink } from '@angular/router';
import { TranslocoPipe, TranslocoService } from '@jsverse/transloco';
import { QuestionsComponent } from '@members-area/loyalty-ui';
import { PATHS } from '@wv/core/config';
import { ButtonComponent } from '@wv/design-system/button';
import { CopiesStore } from '@wv/social-trading/core/copies';
import { AreaHeadComponent } from '../frame/area-head';
import { QUESTIONS } from './questions';

/** What clients ask about copy trading. */
@Component({
  selector: 'st-faqs',
  imports: [AreaHeadComponent, ButtonComponent, QuestionsComponent, RouterLink, TranslocoPipe],
  template: `
    <st-area-head />
    <section>
      <h2>{{ 'copy_faq_title' | transloco }}</h2>
      <lp-questions [questions]="questions" />
      <p>{{ 'copy_faq_more' | transloco }}</p>
      <a wvIonButton buttonHierarchy="border" size="40" [routerLink]="support">{{ 'copy_faq_ask' | transloco }}</a>
    </section>
  `,
  styles: `
    :host {
      display: block;
      padding-inline: max(var(--gutter), (100% - var(--content-max)) / 2);
    }
    section {
      max-inline-size: 72ch;
      padding-block: var(--spacing-2xl) var(--spacing-5xl);
    }
    h2 {
      margin: 0 0 var(--spacing-md);
      font: 600 var(--type-xl);
    }
    p {
      margin: var(--spacing-2xl) 0 var(--spacing-lg);
      color: var(--text-500);
      font: 400 var(--type-sm);
    }
  `,
})
export class FaqsPage {
  private readonly texts = inject(TranslocoService);
  protected readonly support = `/${PATHS.submitAQuestion}`;
  protected readonly questions = QUESTIONS.map(({ question, answer }) => ({
    question: this.texts.translate(question),
    answer: this.texts.translate(answer),
  }));

  constructor() {
    // The head counts them.
    inject(CopiesStore).load();
  }
}
