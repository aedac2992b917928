/**
 * A dialog on its way out still shows its buttons for half a second, and the kit leaves them pressable: a second press on "Pay"
 * would pay again.
 */
export function closeLeavingDialogs(): void {
  const turn =
    (isInert: boolean) =>
    ({ target }: Event): void => {
      for (const part of (target as Element).children) part.toggleAttribute('inert', isInert);
    };
  addEventListener('ionModalWillDismiss', turn(true));
  addEventListener('ionModalDidDismiss', turn(false)); // its page may show it again
}
