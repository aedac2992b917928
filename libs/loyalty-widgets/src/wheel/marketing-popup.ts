import { SOLITICS_POPUP_IDENTIFIER, SOLITICS_POPUP_SHOWN_CLASS } from '@members-area/data-access-loyalty-program';
import { type Observable, distinctUntilChanged, map, timer } from 'rxjs';

/** In ms. */
const PACE = 100;

const find = () => document.getElementById(SOLITICS_POPUP_IDENTIFIER);

/** Whether the marketing service shows a popup of its own, wherever on the page and however it comes there. */
export const watchMarketingPopup = (): Observable<boolean> =>
  timer(0, PACE).pipe(
    map(() => !!find()?.classList.contains(SOLITICS_POPUP_SHOWN_CLASS)),
    distinctUntilChanged(),
  );

export const hideMarketingPopup = (): void => find()?.classList.remove(SOLITICS_POPUP_SHOWN_CLASS);
