/** In ms: the time that people need to see that something else is there now. */
export const TIME_TO_SEE = 900;
/** In ms: nobody who presses this fast is reading. Those who try again every half second do. */
export const HAMMERING = 450;
/** In ms: whoever presses again this soon hasn't looked in between. */
export const REST = 800;

/** Nobody else hears of the event, and the browser does nothing by itself. */
export function swallow(event: Event): void {
  if (event.cancelable && event.type !== 'touchstart') event.preventDefault(); // its listener is passive, for smooth scrolling
  event.stopImmediatePropagation();
}
