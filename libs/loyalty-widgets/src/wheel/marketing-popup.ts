import { SOLITICS_POPUP_IDENTIFIER, SOLITICS_POPUP_SHOWN_CLASS } from '@members-area/data-access-loyalty-program';
import { Observable, distinctUntilChanged } from 'rxjs';

const find = () => document.getElementById(SOLITICS_POPUP_IDENTIFIER);

/**
 * Whether the marketing service shows a popup of its own. Only the body's own children are watched, and then the popup alone:
 * prices change classes all over the page.
 */
export const watchMarketingPopup = (): Observable<boolean> =>
  new Observable<boolean>((subscriber) => {
    let popup: HTMLElement | null = null;
    const look = () => {
      if (find() !== popup) {
        popup = find();
        changes.disconnect();
        if (popup) changes.observe(popup, { attributeFilter: ['class'] });
      }
      subscriber.next(!!popup?.classList.contains(SOLITICS_POPUP_SHOWN_CLASS));
    };
    const [arrivals, changes] = [new MutationObserver(look), new MutationObserver(look)];
    arrivals.observe(document.body, { childList: true });
    look();
    return () => {
      arrivals.disconnect();
      changes.disconnect();
    };
  }).pipe(distinctUntilChanged());

export const hideMarketingPopup = (): void => find()?.classList.remove(SOLITICS_POPUP_SHOWN_CLASS);
