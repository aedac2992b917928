/** For plain elements; what follows a change of direction reads `AppDirectionality`. */
export function isRtl(element?: Element): boolean {
  const direction = element?.getAttribute('dir') || globalThis.document?.dir;
  return direction?.toLowerCase() === 'rtl';
}
