import { Component, effect, inject, input, signal, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { TranslocoPipe } from '@jsverse/transloco';
import { comeback } from '@wv/core/util';
import { ButtonComponent } from '@wv/design-system/button';
import { IconComponent } from '@wv/design-system/icon';
import { HardwareBackBtnService, takeStepsBack } from '@wv/domains/shared/ui-features/sidebar';
import { injectAuthService } from '@wv/tokens/auth';
import { filter } from 'rxjs';
import { AllowanceStore } from '../data/allowance.store';
import { BookmarksStateService } from '../data/bookmarks-state.service';
import { ChatsStateService } from '../data/chats-state.service';
import { AI_FEATURE_FLAGS } from '../data/feature-flags';
import { SuggestionsStore } from '../data/suggestions.store';
import { QuestionBoxComponent } from '../question/question-box';
import { BookmarksComponent } from './bookmarks';
import { ConversationComponent } from './conversation';

/** In ms. */
const MINUTE = 60_000;

/** The assistant: the conversation so far, and the box for the next question. */
@Component({
  selector: 'ai-chat',
  imports: [BookmarksComponent, ButtonComponent, ConversationComponent, IconComponent, QuestionBoxComponent, TranslocoPipe],
  template: `
    <header>
      @if (showsBookmarks()) {
        <button wvIonButton type="button" buttonHierarchy="transparentBg" size="40" (click)="showsBookmarks.set(false)">
          <wv-ion-icon slot="icon-only" name="arrow-left" />{{ 'ai.back' | transloco }}
        </button>
        <h1>{{ 'ai.bookmarks' | transloco }}</h1>
      } @else {
        @if (!isUntitled()) {
          <h1>{{ 'ai.title' | transloco }}</h1>
        }
        @if (features.bookmark) {
          <button wvIonButton type="button" buttonHierarchy="greyVersion" (click)="showsBookmarks.set(true)">
            <wv-ion-icon slot="start" name="bookmark" />{{ 'ai.bookmarks' | transloco }}
          </button>
        }
      }
    </header>
    @if (showsBookmarks()) {
      <ai-bookmarks />
    } @else {
      <ai-conversation />
      <ai-question-box />
    }
  `,
  styleUrl: './chat.css',
  providers: [HardwareBackBtnService],
})
export class ChatComponent {
  /** Where its surroundings name it already. */
  readonly isUntitled = input<boolean>();
  protected readonly features = inject(AI_FEATURE_FLAGS);
  protected readonly showsBookmarks = signal(false);

  constructor() {
    takeStepsBack(
      () => (this.showsBookmarks() ? 1 : 0),
      () => this.showsBookmarks.set(false),
    );
    const { clientId } = injectAuthService();
    const bookmarks = this.features.bookmark ? [inject(BookmarksStateService)] : [];
    const stores = [inject(ChatsStateService), inject(AllowanceStore), inject(SuggestionsStore), ...bookmarks];
    effect(() => {
      if (clientId()) untracked(() => stores.forEach((store) => store.load()));
    });
    // Clients may ask more once they are verified, and the next day.
    const allowance = inject(AllowanceStore);
    comeback()
      .pipe(
        filter(() => !!clientId()),
        takeUntilDestroyed(),
      )
      .subscribe(() => allowance.loadIfOlderThan(MINUTE));
  }
}
