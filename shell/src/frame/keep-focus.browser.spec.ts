import { TestBed } from '@angular/core/testing';
import { keepFocus } from './keep-focus';

beforeEach(() => {
  document.body.innerHTML = `
    <main><table><tr id="first"><td><button>Close</button></td></tr><tr><td><button>Close</button></td></tr></table></main>
    <ion-modal><button>Yes</button></ion-modal>`;
  TestBed.runInInjectionContext(keepFocus);
});

const find = (selector: string) => document.querySelector(selector) as HTMLElement;
const focused = () => document.activeElement?.localName;

it('leaves the focus in the table when the row that had it goes, also after a dialog', async () => {
  find('#first button').focus();
  find('ion-modal button').focus();
  find('#first').remove();
  find('ion-modal').remove();
  await expect.poll(focused).toBe('table');
});

it('keeps out of the way of whatever places the focus itself', async () => {
  find('#first button').focus();
  find('#first').remove();
  find('ion-modal button').focus();
  await new Promise((resolve) => setTimeout(resolve, 500));
  expect(focused()).toBe('button');
});
