/** Scrolls an element into view, without animation for anyone who prefers less motion. */
export function scrollSmoothly(element: Element, place: ScrollIntoViewOptions): void {
  const isStill = matchMedia('(prefers-reduced-motion: reduce)').matches;
  element.scrollIntoView({ ...place, behavior: isStill ? 'instant' : 'smooth' });
}
