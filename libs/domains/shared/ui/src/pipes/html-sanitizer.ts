import { pictureAddress } from '@wv/core/util';
import DOMPurify from 'dompurify';

const EVENT_HANDLER = /^on/i;
/** Whether these may stay on a clickable word, the sanitiser decides as for any other element. */
const CHECKED_ATTRIBUTES = new Set([
  'src',
  'href',
  'xlink:href',
  'formaction',
  'action',
  'style',
  'xmlns:xlink',
  'id',
  'name',
  'popover',
]);
/** These could ask for a password, change how the page around them looks, or load a picture past our rule for its address. */
const FORBID_TAGS = ['style', 'form', 'input', 'button', 'select', 'textarea', 'image', 'feimage'];
/** An element with an `id` or a `name` can pass for a variable of the page; a `popover` covers everything. */
const FORBID_ATTR = ['style', 'id', 'name', 'popover', 'xlink:href', 'srcset', 'poster', 'background'];

/** What a drawing takes from elsewhere, as in `fill="url(https://…)"`. Its own parts begin with "#"; an escape could hide the rest. */
const OUTSIDE = /\\|\b(url|src|image|image-set)\((?!\s*["']?#)/i;

/**
 * Cleans markup. The gateway marks words that explain themselves with `clickable` elements, whose first attribute names the
 * explanation: these attributes may have any name. Links open beside the application: a client who reads the terms in the
 * middle of a form loses nothing that they have entered.
 */
export function createHtmlSanitizer(): (html: string) => string {
  // An instance of its own: other users of the package never meet this rule.
  const purifier = DOMPurify(window);
  purifier.addHook('uponSanitizeAttribute', (element, attribute) => {
    const name = attribute.attrName.toLowerCase();
    if (element.nodeName.toLowerCase() === 'clickable' && !EVENT_HANDLER.test(name) && !CHECKED_ATTRIBUTES.has(name)) {
      attribute.forceKeepAttr = true;
    }
    if (element instanceof SVGElement && OUTSIDE.test(attribute.attrValue)) attribute.keepAttr = false;
  });
  purifier.addHook('afterSanitizeAttributes', (element) => {
    // A text can't know below which of our headings it will stand, and none may be missing in between.
    if (element.matches('h1, h2, h3, h4, h5, h6')) element.setAttribute('aria-level', '2');
    // Their hosts would learn who reads the text.
    if (element.hasAttribute('src') && !pictureAddress(element.getAttribute('src'))) element.removeAttribute('src');
    if (!element.matches('a[href]')) return;
    element.setAttribute('target', '_blank');
    element.setAttribute('rel', 'noopener noreferrer');
  });
  const rules = { ADD_TAGS: ['clickable'], ADD_ATTR: ['data-action', 'data-conditional-field'], FORBID_TAGS, FORBID_ATTR };
  return (html) => purifier.sanitize(html, rules);
}
