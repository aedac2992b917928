import { PANEL_PATHS, PATHS } from '../libs/core/config/src/paths.ts';

/** Every page that the product names, whoever adds it. */
export const everyPage = [
  ...new Set<string>([...Object.values(PATHS), ...Object.values(PANEL_PATHS), `${PATHS.competitions}/11`]),
].filter((path) => !path.includes('?'));
