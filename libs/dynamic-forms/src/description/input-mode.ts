export const KeyboardType = {
  Text: 'text',
  Password: 'password',
  Email: 'email',
  Number: 'number',
  Url: 'url',
  Tel: 'tel',
  Search: 'search',
} as const;
export type KeyboardType = (typeof KeyboardType)[keyof typeof KeyboardType];

export const InputMode = {
  None: 'none',
  Text: 'text',
  Decimal: 'decimal',
  Numeric: 'numeric',
  Tel: 'tel',
  Search: 'search',
  Email: 'email',
  Url: 'url',
} as const;
export type InputMode = (typeof InputMode)[keyof typeof InputMode];

const modes = new Map<string | undefined, InputMode>([
  [KeyboardType.Number, InputMode.Numeric],
  [KeyboardType.Email, InputMode.Email],
  [KeyboardType.Url, InputMode.Url],
  [KeyboardType.Tel, InputMode.Tel],
  [KeyboardType.Search, InputMode.Search],
]);

export const getInputModeByKeyboardType = (keyboardType?: string): InputMode => modes.get(keyboardType) ?? InputMode.Text;
