import { getNativePlugin } from '@wv/core/util';

/** The plugin "Keyboard" of a phone project. */
interface Keyboard {
  addListener(event: string, listener: (size: { keyboardHeight: number }) => void): unknown;
}

/** Tells the chat's styles how much of the screen an iPhone's keyboard covers. */
export function makeRoomForKeyboard(): void {
  const keyboard = getNativePlugin<Keyboard>('Keyboard');
  const { style } = document.documentElement;
  keyboard?.addListener('keyboardDidShow', ({ keyboardHeight }) =>
    style.setProperty('--livechat-keyboard-height', `${keyboardHeight}px`),
  );
  keyboard?.addListener('keyboardDidHide', () => style.removeProperty('--livechat-keyboard-height'));
}
