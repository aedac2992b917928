/** Where the icons of tiers and coins lie among the assets. */
export const LP_ICONS_ROOT = 'loyalty-program/icons';
