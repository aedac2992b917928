import { isPhoneShell } from './platform';

export const BASE_HREF = '/ng-mfes';

/** These files changed under their old names: the version makes every cache ask for them anew. */
const VERSIONED: Record<string, string> = {};

/** The address of an asset of one application; the shell's name is "host". */
export function getAssetsPath(
  path: string,
  application: string,
  _developmentOrigin?: string,
  options?: string | { folderPath?: string },
): string {
  const version = VERSIONED[path];
  const file = version ? `${path}?v=${version}` : path;
  const folder = (typeof options === 'string' ? options : options?.folderPath) || '/assets/';
  if (!isPhoneShell()) return `${BASE_HREF}${folder}${application}/${file}`;
  return application === 'host' ? `${folder}${file}` : `/${application}${folder}${file}`;
}
