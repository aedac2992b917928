import type { HttpErrorResponse } from '@angular/common/http';
import { type Provider, computed, inject } from '@angular/core';
import { patchState, signalStore, withComputed, withMethods } from '@ngrx/signals';
import { Drafts, withClientState, withPages } from '@wv/domains/shared/data-access';
import { injectAuthService, injectWhileSameClient, whenClientLeaves } from '@wv/tokens/auth';
import { type Observable, Subscription, map, tap } from 'rxjs';
import type { AiTexts } from '../texts/texts';
import { AllowanceStore } from './allowance.store';
import { AskAQuestionApiService } from './ask-a-question-api.service';
import type { Exchange, Question, Rating } from './exchange';
import { MessageFeedbackApiService } from './message-feedback-api.service';
import { SuggestionsStore } from './suggestions.store';

interface Thoughts {
  /** The question that the assistant is answering. */
  asked: Question | undefined;
  /** The last question, if it failed; without a reason, the client stopped it. */
  unanswered: (Question & { reason?: keyof AiTexts }) | undefined;
}
const silent: Thoughts = { asked: undefined, unanswered: undefined };

/** The name of what the client has written, and nobody has answered yet. */
export const UNSENT_QUESTION = 'assistant';

/** By the type of the gateway's refusal. */
const REASONS: Partial<Record<string, keyof AiTexts>> = {
  noAnswer: 'weCouldNotGenerate',
  dailyLimitReached: 'dailyQuestionLimitReached',
};

/** The conversation with the assistant. A question runs to its end, whatever page the client goes to meanwhile. */
export const ChatsStateService = signalStore(
  // The newest first, as they are loaded.
  withPages<Exchange>(
    ({ token }) =>
      inject(AskAQuestionApiService)
        .getConversation(token ?? undefined)
        .pipe(
          map(({ exchanges, hasOlder }) => ({
            items: exchanges.toReversed(),
            nextToken: hasOlder ? exchanges[0]?.id : null,
          })),
        ),
    ({ id }) => id,
  ),
  withClientState(silent),
  withComputed(({ items }) => ({ exchanges: computed(() => items().toReversed()) })),
  withMethods(
    (
      store,
      api = inject(AskAQuestionApiService),
      feedback = inject(MessageFeedbackApiService),
      allowance = inject(AllowanceStore),
      drafts = inject(Drafts),
      { clientId } = injectAuthService(),
      whileSameClient = injectWhileSameClient(),
    ) => {
      let request = Subscription.EMPTY;
      let sent: [question: string, author: string | null] | undefined;
      // A session may end over the question, which then is in the field again after the log-in.
      whenClientLeaves(() => {
        if (sent) drafts.keep(UNSENT_QUESTION, ...sent);
        sent = undefined;
      });

      const keep = (exchange: Exchange) =>
        patchState(store, ({ items }) => {
          const at = items.findIndex(({ id }) => id === exchange.id);
          return { items: at < 0 ? [exchange, ...items] : items.with(at, exchange) };
        });
      const end = (unanswered?: Thoughts['unanswered']) => {
        sent = undefined;
        patchState(store, { asked: undefined, unanswered });
        allowance.reload(); // only the gateway knows whether it has counted
      };
      const think = (asked: Question, answer: Observable<Exchange>) => {
        patchState(store, { asked, unanswered: undefined });
        request = answer.pipe(whileSameClient()).subscribe({
          next: (exchange) => {
            keep(exchange);
            end();
          },
          error: ({ error }: Partial<HttpErrorResponse>) =>
            end({ ...asked, reason: REASONS[error?.type] ?? 'aiSomethingWentWrong' }),
        });
      };

      return {
        ask(question: string): void {
          const last = store.unanswered();
          // Sent again unchanged, it is the same question, whose answer may only have been lost.
          const id = last?.question === question ? last.id : crypto.randomUUID();
          sent = [question, clientId()];
          think({ id, question }, api.ask(id, question));
        },
        regenerate: (exchange: Exchange): void => think(exchange, api.regenerate(exchange.id)),
        stop(): void {
          request.unsubscribe();
          end(store.asked());
        },
        rate: (id: string, rating: Rating | null) => feedback.rate(id, rating).pipe(whileSameClient(), tap(keep)),
      };
    },
  ),
);

export const provideChatsStateService = (): Provider[] => [AllowanceStore, SuggestionsStore, ChatsStateService];
