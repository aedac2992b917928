import { CUSTOM_ELEMENTS_SCHEMA, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { PrintInstructionsDirective } from './print-instructions.directive';

@Component({
  selector: 'app-page',
  imports: [PrintInstructionsDirective],
  template: '<wv-dynamic-form wvPrintInstructions /> The rest of the page',
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
})
class PageComponent {}

it('prints the instructions that are meant for paper, as they are written, and nothing else', async () => {
  const { nativeElement } = TestBed.createComponent(PageComponent);
  const printed = new Promise((resolve) => {
    vi.spyOn(HTMLIFrameElement.prototype, 'contentWindow', 'get').mockImplementation(function (this: HTMLIFrameElement) {
      const print = () => resolve([...(this.contentDocument?.body.children ?? [])].map((line) => line.textContent));
      return { addEventListener: () => undefined, print } as unknown as Window;
    });
  });
  const data = [
    'Pay into this account:',
    { label: 'Name', value: 'Ann <Lee>', printable: true },
    { label: 'Balance', value: '100', printable: false },
  ];
  const form: Element = nativeElement.firstElementChild;
  form.dispatchEvent(new CustomEvent('buttonsGroupAction', { detail: { code: 'print', data } }));
  expect(await printed).toEqual(['Pay into this account:', 'Name: Ann <Lee>']);
});
