import { isPhoneShell } from './platform';

export const BASE_HREF = '/ng-mfes';

/** These files changed but kept their names: the version makes every cache fetch them again. */
const VERSIONED = new Set([
  'logo/logo.svg',
  'icons/chevron-down.svg',
  'icons/trades.svg',
  'logo/pwa/logo-white.svg',
  'icons/registration/registration-email.svg',
  'icons/push-notifications.svg',
]);

/** The build's mark of all assets: browsers keep for good what is asked for with it. */
const revision = (): string | undefined => globalThis.document?.documentElement.dataset['assets'];

/** The address of an asset of one application; the shell's name is "host". */
export function getAssetsPath(
  path: string,
  application: string,
  _developmentOrigin?: string,
  options?: string | { folderPath?: string },
): string {
  const version = revision() ?? (VERSIONED.has(path) ? '16012026' : undefined);
  const file = version ? `${path}?v=${version}` : path;
  const folder = (typeof options === 'string' ? options : options?.folderPath) || '/assets/';
  if (!isPhoneShell()) return `${BASE_HREF}${folder}${application}/${file}`;
  return application === 'host' ? `${folder}${file}` : `/${application}${folder}${file}`;
}
