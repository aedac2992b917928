import { Service, inject } from '@angular/core';
import { type MarketingPopupQueueItem, PopupQueue } from '../marketing/popup-queue';

export { type MarketingPopupQueueItem, MarketingPopupSource } from '../marketing/popup-queue';

/** For popups of others, which take turns with ours. */
@Service()
export class MarketingPopupQueueService {
  private readonly turns = inject(PopupQueue);
  readonly queue = this.turns.queue;

  add(item: MarketingPopupQueueItem): void {
    this.turns.add(item);
  }

  /** Ends the turn of the first. */
  finish(): void {
    const [head] = this.queue();
    if (head) this.turns.finish(head);
  }
}
