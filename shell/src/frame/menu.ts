import { PATHS } from '@wv/core/config';

export interface MenuEntry {
  /** The key of its text. */
  text: string;
  icon: string;
  path: string;
  /** Where it stands besides the page "More", which lists them all. */
  places: readonly ('rail' | 'tabs')[];
}

/** The ways through the application, in their order. */
export const MENU: readonly MenuEntry[] = [
  { text: 'menu_home', icon: 'house', path: PATHS.home, places: ['rail', 'tabs'] },
  { text: 'menu_copy_trading', icon: 'copy', path: PATHS.copyTrading, places: ['rail'] },
  { text: 'menu_competitions', icon: 'trophy', path: PATHS.competitions, places: ['rail'] },
  { text: 'menu_research', icon: 'newspaper', path: PATHS.research, places: ['rail', 'tabs'] },
  { text: 'menu_funding', icon: 'switch-horizontal-01', path: PATHS.funding, places: ['rail', 'tabs'] },
  { text: 'menu_assistant', icon: 'sparkles', path: PATHS.aiChat, places: ['rail'] },
  { text: 'menu_more', icon: 'ellipsis', path: PATHS.more, places: ['rail', 'tabs'] },
];
