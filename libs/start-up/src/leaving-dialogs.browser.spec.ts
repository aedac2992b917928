import { page } from 'vitest/browser';
import { closeLeavingDialogs } from './leaving-dialogs';

it('ignores presses in a dialog that is closing, and accepts them again when the dialog is reused', async () => {
  closeLeavingDialogs();
  document.body.innerHTML = '<dialog open><main><button>Pay</button></main></dialog>';
  const pressed = vi.fn();
  document.querySelector('button')?.addEventListener('click', pressed);
  const tell = (name: string) => document.querySelector('dialog')?.dispatchEvent(new CustomEvent(name, { bubbles: true }));
  const press = () => page.getByText('Pay').click({ force: true });
  tell('ionModalWillDismiss');
  await press();
  expect(pressed).not.toHaveBeenCalled();
  tell('ionModalDidDismiss');
  await press();
  expect(pressed).toHaveBeenCalledOnce();
});
