import { TestBed } from '@angular/core/testing';
import { keepFocus } from './keep-focus';

beforeEach(() => {
  document.body.innerHTML = `
    <main><table><tr id="first"><td><button>Close</button></td></tr><tr><td><button>Close</button></td></tr></table></main>
    <div class="cdk-overlay-container"><button>Yes</button></div>`;
  TestBed.runInInjectionContext(keepFocus);
});

const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const focused = () => document.activeElement?.localName;

it('leaves the focus in the table when the row that had it goes, also after a dialog', async () => {
  find('#first button').focus();
  find('.cdk-overlay-container button').focus();
  find('#first').remove();
  find('.cdk-overlay-container').remove();
  await expect.poll(focused).toBe('table');
});

it.each([
  ['a button is switched off by its own press', '#first button', 'disabled', 'table'],
  ['something covers the list with the link that led to it', 'table', 'inert', 'main'],
])('leaves the focus nearby when %s', async (_, selector, attribute, place) => {
  find('#first button').focus();
  find(selector).toggleAttribute(attribute, true);
  await expect.poll(focused).toBe(place);
});

it('keeps out of the way of whatever places the focus itself', async () => {
  find('#first button').focus();
  find('#first').remove();
  find('.cdk-overlay-container button').focus();
  await new Promise((resolve) => setTimeout(resolve, 800));
  expect(focused()).toBe('button');
});
