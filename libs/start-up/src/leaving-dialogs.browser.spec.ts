import { page } from 'vitest/browser';
import { closeLeavingDialogs } from './leaving-dialogs';

it('takes no press in a dialog that is on its way out, and again once it is shown anew', async () => {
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
