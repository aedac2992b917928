/**
 * Safari on phones and tablets shows the keyboard only for a focus that is set within the tap. Where a tap opens a field that has yet
 * to come, this calls the keyboard up for it: a field that nobody sees has the focus until the other one takes it.
 * @param pressed What was tapped. Outside its dialog, nothing keeps the focus.
 * @param take Gets all that has been typed so far, for a field that takes long to come.
 */
export function holdKeyboard(pressed: HTMLElement, take?: (typed: string) => void): void {
  // A Mac has no touch screen; tablets give themselves out as one.
  if (!navigator.maxTouchPoints || !/iPhone|iPad|Macintosh/.test(navigator.userAgent)) return;
  // From an input, a sheet that opens would take the focus twice.
  const field = document.createElement('textarea');
  // Safari zooms in on smaller letters.
  Object.assign(field.style, { position: 'fixed', top: 0, opacity: 0, fontSize: '16px', pointerEvents: 'none' });
  field.addEventListener('input', () => take?.(field.value));
  const hold = () => field.focus({ preventScroll: true });
  let isTaken = false;
  field.addEventListener('blur', ({ relatedTarget }) => {
    // A sheet begins to open by taking the focus, long before its own field is there. The keyboard stays if it is back at once.
    if (relatedTarget || isTaken) return field.remove();
    isTaken = true;
    hold();
  });
  pressed.after(field);
  hold();
}
