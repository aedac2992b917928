/** Brings an element into view; at once for those who prefer less motion. */
export function scrollSmoothly(element: Element, place: ScrollIntoViewOptions): void {
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
  element.scrollIntoView({ ...place, behavior: isStill ? 'instant' : 'smooth' });
}
