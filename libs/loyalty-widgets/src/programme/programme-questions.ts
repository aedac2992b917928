import { Component, inject } from '@angular/core';
import { TranslocoService } from '@jsverse/transloco';
import { QuestionsComponent } from '@members-area/loyalty-ui';

const TOPICS = ['earn', 'when', 'valid', 'next_tier', 'part', 'cash'];

/** What clients ask about the loyalty programme. */
@Component({
  selector: 'lp-programme-questions',
  imports: [QuestionsComponent],
  template: '<lp-questions [questions]="questions" />',
  styles: ':host { max-inline-size: 720px; }',
})
export class ProgrammeQuestionsComponent {
  private readonly texts = inject(TranslocoService);
  protected readonly questions = TOPICS.map((topic) => ({
    question: this.texts.translate<string>(`loyalty_question_${topic}`),
    answer: this.texts.translate<string>(`loyalty_answer_${topic}`),
  }));
}
