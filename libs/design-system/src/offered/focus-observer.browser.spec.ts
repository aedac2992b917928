import { TestBed } from '@angular/core/testing';
import { injectFocusObserver } from './focus-observer';

it('knows whether the client is in a text box, boxes for passwords not counted', () => {
  const isTyping = TestBed.runInInjectionContext(injectFocusObserver);
  const [text, password] = ['text', 'password'].map((type) => {
    const box = document.createElement('input');
    box.type = type;
    document.body.append(box);
    return box;
  });
  text.focus();
  expect(isTyping()).toBe(true);
  password.focus();
  expect(isTyping()).toBe(false);
  text.remove();
  password.remove();
});
