// Written by build/gallery.mjs.
import toggle from '../../libs/design-system/src/toggle/toggle.gallery';

export const sections = {
  toggle,
};
