import type { HttpErrorResponse } from '@angular/common/http';
import { type Provider, inject, linkedSignal } from '@angular/core';
import { patchState, signalStore, withLinkedState, withMethods } from '@ngrx/signals';
import { type Phase, withLoad } from '@wv/domains/shared/data-access';
import { injectAuthService, injectWhileSameClient } from '@wv/tokens/auth';
import { type Observable, Subscription, tap } from 'rxjs';
import type { AiTexts } from '../texts/texts';
import { AllowanceStore } from './allowance.store';
import { AskAQuestionApiService, type Conversation } from './ask-a-question-api.service';
import type { Exchange, Question, Rating } from './exchange';
import { MessageFeedbackApiService } from './message-feedback-api.service';
import { SuggestionsStore } from './suggestions.store';

type Unanswered = Question & { reason?: keyof AiTexts };

/** By the type of the gateway's refusal. */
const REASONS: Partial<Record<string, keyof AiTexts>> = {
  noAnswer: 'weCouldNotGenerate',
  dailyLimitReached: 'dailyQuestionLimitReached',
};

/** The conversation with the assistant. A question runs to its end, whatever page the client goes to meanwhile. */
export const ChatsStateService = signalStore(
  withLoad<Conversation>({ exchanges: [], hasOlder: false }, () => inject(AskAQuestionApiService).getConversation()),
  withLinkedState((_, { clientId } = injectAuthService()) => ({
    /** What the assistant is thinking about. */
    asked: linkedSignal({ source: clientId, computation: (): Question | undefined => undefined }),
    /** What it was asked last, if that came to nothing; without a reason the client has stopped it. */
    unanswered: linkedSignal({ source: clientId, computation: (): Unanswered | undefined => undefined }),
    olderPhase: linkedSignal({ source: clientId, computation: (): Phase => 'empty' }),
  })),
  withMethods(
    (
      store,
      api = inject(AskAQuestionApiService),
      feedback = inject(MessageFeedbackApiService),
      allowance = inject(AllowanceStore),
      whileSameClient = injectWhileSameClient(),
    ) => {
      let request = Subscription.EMPTY;

      const keep = (exchange: Exchange) =>
        patchState(store, ({ data: { exchanges, hasOlder } }) => {
          const isKnown = exchanges.some(({ id }) => id === exchange.id);
          const kept = isKnown ? exchanges.map((each) => (each.id === exchange.id ? exchange : each)) : [...exchanges, exchange];
          return { data: { exchanges: kept, hasOlder } };
        });
      const end = (unanswered?: Unanswered) => {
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
          think({ id, question }, api.ask(id, question));
        },
        regenerate: (exchange: Exchange): void => think(exchange, api.regenerate(exchange.id)),
        stop(): void {
          request.unsubscribe();
          end(store.asked());
        },
        rate: (id: string, rating: Rating | null) => feedback.rate(id, rating).pipe(whileSameClient(), tap(keep)),
        loadOlder(): void {
          patchState(store, { olderPhase: 'loading' });
          api
            .getConversation(store.data().exchanges[0]?.id)
            .pipe(whileSameClient())
            .subscribe({
              next: ({ exchanges, hasOlder }) =>
                patchState(store, { olderPhase: 'loaded' }, ({ data }) => ({
                  data: { exchanges: [...exchanges, ...data.exchanges], hasOlder },
                })),
              error: () => patchState(store, { olderPhase: 'failed' }),
            });
        },
      };
    },
  ),
);

export const provideChatsStateService = (): Provider[] => [AllowanceStore, SuggestionsStore, ChatsStateService];
