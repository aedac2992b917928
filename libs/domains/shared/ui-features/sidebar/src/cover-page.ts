/**
 * Keeps everything behind an open panel out of reach. The kit's own guard hands the focus to the first control of all
 * pages in the panel, also of those hidden beneath the top one, where it is lost.
 */
export function coverPage(panel: HTMLIonModalElement): void {
  const behind = Array.from(panel.parentElement?.children ?? []).filter((part) => part !== panel);
  const turn = (isInert: boolean) => behind.forEach((part) => part.toggleAttribute('inert', isInert));
  panel.addEventListener('ionModalDidPresent', () => {
    turn(true);
    panel.removeAttribute('tabindex'); // with it, browsers leave out the whole panel on the way round
  });
  panel.addEventListener('ionModalWillDismiss', () => {
    turn(false); // the kit then returns the focus to where it was
    panel.inert = true; // half a second before it is gone, the next press is meant for the page
  });
}
