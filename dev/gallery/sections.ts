// Written by build/gallery.mjs.
import icon from '../../libs/design-system/src/icon/icon.gallery';
import password from '../../libs/design-system/src/password/password.gallery';
import textInput from '../../libs/design-system/src/text-input/text-input.gallery';
import toggle from '../../libs/design-system/src/toggle/toggle.gallery';

export const sections = {
  icon,
  password,
  'text-input': textInput,
  toggle,
};
