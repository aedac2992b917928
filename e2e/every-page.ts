import { PANEL_PATHS, PATHS } from '../libs/core/config/src/paths.ts';

/** Every page that the product names. New ones are included by themselves. */
export const everyPage = [
  ...new Set<string>([...Object.values(PATHS), ...Object.values(PANEL_PATHS), `${PATHS.competitions}/11`]),
].filter((path) => !path.includes('?'));
