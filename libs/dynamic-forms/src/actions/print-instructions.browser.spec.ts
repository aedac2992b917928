import { CUSTOM_ELEMENTS_SCHEMA, Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { InputComponent } from '@wv/design-system/text-input';
import { PrintInstructionsDirective } from './print-instructions.directive';

@Component({
  selector: 'app-page',
  imports: [InputComponent, PrintInstructionsDirective, ReactiveFormsModule],
  template: `
    <wv-dynamic-form wvPrintInstructions>
      <p>Pay into this account:</p>
      <wv-ion-input label="Purpose" showLabel [formControl]="purpose" />
      <p><button type="button">Print</button></p>
    </wv-dynamic-form>
    The rest of the page
  `,
  schemas: [CUSTOM_ELEMENTS_SCHEMA],
})
class PageComponent {
  protected readonly purpose = new FormControl('Deposit 7');
}

async function print(data?: unknown) {
  const page = TestBed.createComponent(PageComponent);
  await page.whenStable();
  const printed = new Promise((resolve) => {
    vi.spyOn(HTMLIFrameElement.prototype, 'contentWindow', 'get').mockImplementation(function (this: HTMLIFrameElement) {
      const print = () => resolve([...(this.contentDocument?.body.children ?? [])].map((line) => line.textContent));
      return { addEventListener: () => undefined, print } as unknown as Window;
    });
  });
  const form: Element = page.nativeElement.firstElementChild;
  form.dispatchEvent(new CustomEvent('buttonsGroupAction', { detail: { code: 'print', data } }));
  return printed;
}

it('prints the instructions that are meant for paper, as they are written, and nothing else', async () => {
  const data = [
    'Pay into this account:',
    { label: 'Name', value: 'Ann <Lee>', printable: true },
    { label: 'Balance', value: '100', printable: false },
  ];
  expect(await print(data)).toEqual(['Pay into this account:', 'Name: Ann <Lee>']);
});

it('prints the form with its answers where the button brings no instructions', async () => {
  expect(await print()).toEqual(['Pay into this account:', 'Purpose: Deposit 7']);
});
