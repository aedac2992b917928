import { beforeAll } from 'vitest';

/** The page as it was before the first file. */
interface CleanPage {
  elements: Set<ChildNode>;
  attributes: [Element, [string, string][]][];
  address: string;
}
const shared = globalThis as { cleanPage?: CleanPage };

function remember(): CleanPage {
  const { documentElement, body } = document;
  return {
    elements: new Set(body.childNodes),
    attributes: [documentElement, body].map((element) => [
      element,
      Array.from(element.attributes, ({ name, value }) => [name, value]),
    ]),
    address: location.href,
  };
}

function cleanUp({ elements, attributes, address }: CleanPage): void {
  for (const element of [...document.body.childNodes]) if (!elements.has(element)) element.remove();
  for (const [element, before] of attributes) {
    for (const { name } of [...element.attributes]) element.removeAttribute(name);
    for (const [name, value] of before) element.setAttribute(name, value);
  }
  for (const storage of [localStorage, sessionStorage]) storage.clear();
  history.replaceState(null, '', address);
  scrollTo(0, 0);
}

// Dialogs that slide in and out would keep every test waiting.
const ask = window.matchMedia.bind(window);
window.matchMedia = (query) => ask(query === '(prefers-reduced-motion: reduce)' ? 'all' : query);

beforeAll(() => cleanUp((shared.cleanPage ??= remember())));
