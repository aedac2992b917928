import { Service, signal } from '@angular/core';

/** What the marketing service wants to show in our own look. */
export interface PopupMessage {
  html: string;
  webhook?: Partial<Record<'heading' | 'body' | 'ctaText' | 'ctaLink' | 'disclaimer' | 'image', string>>;
}

export const MarketingPopupSource = { SOLITICS: 'SOLITICS', APPCUES: 'APPCUES' } as const;
export type MarketingPopupSource = (typeof MarketingPopupSource)[keyof typeof MarketingPopupSource];

/** A marketing popup, or a product tour by its id. */
export type MarketingPopupQueueItem =
  | { type: typeof MarketingPopupSource.SOLITICS; data: PopupMessage }
  | { type: typeof MarketingPopupSource.APPCUES; data: string };

type Queue = readonly MarketingPopupQueueItem[];

/** A tour that is shown again reports its start again; that is no second turn. */
export const join = (queue: Queue, item: MarketingPopupQueueItem): Queue =>
  item.type === MarketingPopupSource.APPCUES && queue.some(({ data }) => data === item.data) ? queue : [...queue, item];

/** Popups and tours take turns: only the first one is on screen. */
@Service()
export class PopupQueue {
  private readonly items = signal<Queue>([]);
  readonly queue = this.items.asReadonly();

  add(item: MarketingPopupQueueItem): void {
    this.items.update((queue) => join(queue, item));
  }

  /** Ends this one's turn, whether or not it has begun. */
  finish(item: MarketingPopupQueueItem): void {
    this.items.update((queue) => queue.filter((each) => each !== item));
  }

  /** Nobody sees what was meant for the client before them. */
  drop(source: MarketingPopupSource): void {
    this.items.update((queue) => queue.filter(({ type }) => type !== source));
  }
}
