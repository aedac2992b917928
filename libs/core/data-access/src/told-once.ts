import { Service, inject } from '@angular/core';
import { inOneTab, tabVisible } from '@wv/core/util';
import { injectWhileSameClient } from '@wv/tokens/auth';
import { EMPTY, merge, of, take } from 'rxjs';
import { BroadcastChannelService } from './broadcast-channel.service';

const TOLD = 'told';
/** In ms: a tab that has been put to sleep must not keep the others from telling. */
const LONGEST_WAIT = 1000;
/** In ms: of several windows in view, the one that has the focus goes first. */
const HEAD_START = 100;

/** For news that each of the client's tabs hears: they read it in the tab that they look at, and once. */
@Service()
export class ToldOnce {
  private readonly tabs = inject(BroadcastChannelService);
  private readonly whileSameClient = injectWhileSameClient();
  private readonly toldElsewhere = new Set<unknown>();

  constructor() {
    this.tabs.observeMessage(TOLD).subscribe((news) => this.toldElsewhere.add(news));
  }

  /**
   * Waits until the client looks at this tab, unless another one tells them first.
   * @param news Its name in all tabs, as in "price-alert 7".
   */
  tell(news: string, show: () => void): void {
    merge(document.visibilityState === 'hidden' ? EMPTY : of(null), tabVisible())
      .pipe(take(1), this.whileSameClient())
      .subscribe(() =>
        this.inOneWindow(() => {
          if (this.isToldElsewhere(news)) return;
          show();
          this.note(news);
        }),
      );
  }

  /** Several windows may be in view: begins with the one in which the client works, and lets each know what the others have told. */
  inOneWindow(tell: () => void): void {
    const takeTurn = () => void inOneTab({ name: TOLD, longestWait: LONGEST_WAIT }, async () => tell());
    if (document.hasFocus()) takeTurn();
    else setTimeout(takeTurn, HEAD_START);
  }

  isToldElsewhere(news: string): boolean {
    return this.toldElsewhere.has(news);
  }

  /** The client has done it in this tab, or sees it there: no other tab tells of it. */
  note(news: string): void {
    this.tabs.postMessage({ event: TOLD, payload: news });
  }
}
