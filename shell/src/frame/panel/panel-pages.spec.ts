import { PANEL_PATHS } from '@wv/core/config';
import { panelPages } from './panel-pages';

it('has a page for every address of the side panel', () => {
  expect(Object.values(PANEL_PATHS).filter((path) => !panelPages[path])).toEqual([]);
});
