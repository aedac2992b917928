import type { Signal } from '@angular/core';
import type { SocialCompetition } from '@wv/social-trading/core/competitions';
import { type Observable, merge } from 'rxjs';
import { answerAsked } from './answer-asked';
import { awaitDuel } from './await-duel';
import { tellNews } from './tell-news';

/** What no page waits for: it is loaded once there are competitions to follow. */
export function followNews(
  all: Signal<readonly SocialCompetition[]>,
  byId: Signal<Readonly<Record<string, SocialCompetition>>>,
): Observable<unknown> {
  return merge(answerAsked(byId), tellNews(byId), ...awaitDuel(all));
}
