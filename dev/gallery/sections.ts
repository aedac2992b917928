// Written by build/gallery.mjs.
import badge from '../../libs/design-system/src/badge/badge.gallery';
import button from '../../libs/design-system/src/button/button.gallery';
import icon from '../../libs/design-system/src/icon/icon.gallery';
import password from '../../libs/design-system/src/password/password.gallery';
import progressBar from '../../libs/design-system/src/progress-bar/progress-bar.gallery';
import tabButton from '../../libs/design-system/src/tab-button/tab-button.gallery';
import textInput from '../../libs/design-system/src/text-input/text-input.gallery';
import toggle from '../../libs/design-system/src/toggle/toggle.gallery';

export const sections = {
  badge,
  button,
  icon,
  password,
  'progress-bar': progressBar,
  'tab-button': tabButton,
  'text-input': textInput,
  toggle,
};
