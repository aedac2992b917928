import { isPhoneShell } from './platform';

export const BASE_HREF = '/ng-mfes';

/** These files changed under their old names: the version makes every cache ask for them anew. */
const VERSIONED = new Set([
  'logo/logo.svg',
  'icons/chevron-down.svg',
  'icons/trades.svg',
  'logo/pwa/logo-white.svg',
  'icons/registration/registration-email.svg',
  'icons/push-notifications.svg',
]);

/** The address of an asset of one application; the shell's name is "host". */
export function getAssetsPath(
  path: string,
  application: string,
  _developmentOrigin?: string,
  options?: string | { folderPath?: string },
): string {
  const file = VERSIONED.has(path) ? `${path}?v=16012026` : path;
  const folder = (typeof options === 'string' ? options : options?.folderPath) || '/assets/';
  if (!isPhoneShell()) return `${BASE_HREF}${folder}${application}/${file}`;
  return application === 'host' ? `${folder}${file}` : `/${application}${folder}${file}`;
}
