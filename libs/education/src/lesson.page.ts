import { Component, DestroyRef, computed, inject, input, signal } from '@angular/core';
import { rxResource, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormsModule } from '@angular/forms';
import { TranslocoPipe } from '@jsverse/transloco';
import { ButtonComponent } from '@wv/design-system/button';
import { ProgressBarComponent } from '@wv/design-system/progress-bar';
import { RadioGroupComponent, RadioOptionComponent } from '@wv/design-system/radio';
import { SkeletonComponent } from '@wv/design-system/skeleton';
import { keepDraft } from '@wv/domains/shared/data-access';
import { ErrorStateComponent, SafeSanitisedHtmlPipe } from '@wv/domains/shared/ui';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { HardwareBackBtnService, PANEL_PARTS, takeStepsBack } from '@wv/domains/shared/ui-features/sidebar';
import { finalize, from } from 'rxjs';
import { EducationAnalyticsService } from './education-analytics.service';
import { EducationDataLayerEvents } from './gtm-events';
import { LessonApiService } from './lesson-api.service';
import type { LessonTopic, LessonsStore } from './lessons.store';

/** How far a client has come. */
interface Reached {
  /** The card or question. */
  at: number;
  answers: Readonly<Record<string, string>>;
}

/** One lesson, card by card, then its questions and how many answers were right. */
@Component({
  selector: 'app-lesson',
  imports: [
    ...PANEL_PARTS,
    ButtonComponent,
    ErrorStateComponent,
    FormsModule,
    ProgressBarComponent,
    RadioGroupComponent,
    RadioOptionComponent,
    SafeSanitisedHtmlPipe,
    SkeletonComponent,
    TranslocoPipe,
  ],
  templateUrl: './lesson.page.html',
  styleUrl: './lesson.page.css',
  host: { '[attr.data-unsent]': 'isBegun() ? "" : null' },
  providers: [HardwareBackBtnService],
})
export class LessonPage {
  readonly topic = input.required<LessonTopic>();
  readonly store = input.required<LessonsStore>();

  private readonly api = inject(LessonApiService);
  private readonly analytics = inject(EducationAnalyticsService);
  private readonly notifications = inject(NotificationController);
  protected readonly lesson = rxResource({ params: () => this.topic().id, stream: ({ params }) => this.api.getLesson(params) });
  protected readonly isSending = signal(false);
  protected readonly isRated = signal(false);
  /** Of right answers, once they have been counted. */
  protected readonly correct = signal<number | undefined>(undefined);

  private readonly way = new FormControl<Reached>({ at: 0, answers: {} }, { nonNullable: true });
  private readonly reached = toSignal(this.way.valueChanges, { initialValue: this.way.value });
  private readonly draft = keepDraft(() => `lesson ${this.topic().id}`, this.way);
  private readonly at = computed(() => this.reached().at);
  private readonly answers = computed(() => this.reached().answers);
  private readonly content = computed(() => (this.lesson.hasValue() ? this.lesson.value() : { cards: [], questions: [] }));
  protected readonly total = computed(() => this.content().questions.length);
  protected readonly card = computed(() => this.content().cards.at(this.at()));
  protected readonly question = computed(() =>
    this.card() ? undefined : this.content().questions.at(this.at() - this.content().cards.length),
  );
  protected readonly isBegun = computed(() => this.correct() === undefined && Object.keys(this.answers()).length > 0);
  protected readonly answer = computed(() => this.answers()[this.question()?.id ?? '']);
  protected readonly isFirst = computed(() => this.at() === 0);
  protected readonly progress = computed(() => {
    const steps = this.content().cards.length + this.total();
    return this.correct() === undefined ? (100 * this.at()) / (steps || 1) : 100;
  });

  constructor() {
    takeStepsBack(
      () => (this.correct() === undefined ? this.at() : 0),
      () => this.goBack(),
    );
    inject(DestroyRef).onDestroy(() => {
      if (this.correct() === undefined) this.tell(EducationDataLayerEvents.QuickStartCloseClicked);
    });
  }

  protected choose(answer: string): void {
    const { id } = this.question() ?? {};
    if (id) this.reach({ answers: { ...this.answers(), [id]: answer } });
  }

  protected goBack(): void {
    this.tell(EducationDataLayerEvents.QuickStartBackClicked);
    this.reach({ at: this.at() - 1 });
  }

  protected goOn(): void {
    const { QuickStartAnswerSubmitted, QuickStartNextClicked, QuickStartTestClicked } = EducationDataLayerEvents;
    const cards = this.content().cards.length;
    const isLastCard = this.at() === cards - 1 && this.total();
    this.tell(this.question() ? QuickStartAnswerSubmitted : isLastCard ? QuickStartTestClicked : QuickStartNextClicked);
    const last = cards + this.total() - 1;
    if (this.at() < last) this.reach({ at: this.at() + 1 });
    else this.finish();
  }

  protected rate(isUseful: boolean): void {
    this.isRated.set(true);
    this.api.rate(this.topic().id, isUseful).subscribe({ error: () => this.isRated.set(false) });
    this.tell(EducationDataLayerEvents.QuickStartRate, { isUseful });
  }

  private reach(change: Partial<Reached>): void {
    this.way.setValue({ ...this.way.value, ...change });
    this.way.markAsDirty();
  }

  private tell(event: EducationDataLayerEvents, extra?: Record<string, unknown>): void {
    this.analytics.sendGoogleTagManagerEvent(event, { topic: this.topic().id, ...extra });
  }

  private finish(): void {
    if (this.isSending()) return;
    const { id } = this.topic();
    this.isSending.set(true);
    from(this.draft.send(this.api.sendAnswers(id, this.answers())))
      .pipe(finalize(() => this.isSending.set(false)))
      .subscribe({
        next: ({ correct }) => {
          this.correct.set(correct);
          this.store().complete(id);
          this.tell(EducationDataLayerEvents.QuickStartTestSubmitted);
        },
        error: () => this.notifications.genericError(),
      });
  }
}
