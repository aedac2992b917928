import { Service, type Signal, computed, signal } from '@angular/core';
import type { SocialUser } from '@wv/social-trading/core/client';
import type { Strategy } from './strategy';

/** Whether a client leads a strategy; undefined while nobody knows. Where the gateway doesn't say it, the manager's name tells. */
export const isLedBy = (
  username: string | null | undefined,
  { isOwn, user }: Pick<Strategy, 'isOwn' | 'user'>,
): boolean | undefined => isOwn ?? (username ? user.username === username : undefined);

/** Tells the client's own strategies in a list, which doesn't wait for the code that reads who they are here. */
@Service()
export class OwnStrategies {
  private readonly client = signal<Signal<SocialUser | null> | null>(null);
  private readonly username = computed(() => this.client()?.()?.username);

  follow(client: Signal<SocialUser | null>): void {
    this.client.set(client);
  }

  /** Reactive. */
  has(strategy: Pick<Strategy, 'isOwn' | 'user'>): boolean {
    return !!isLedBy(this.username(), strategy);
  }
}
