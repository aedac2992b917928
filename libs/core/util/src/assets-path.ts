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

/** The build's mark of all assets: what has it in its address never changes. */
const readMark = (): string | undefined => globalThis.document?.documentElement.dataset['assets'];

/** Applications that have taken the place of those in the page's build. Their assets lie beside the marked ones. */
export const builtElsewhere = new Set<string>();

/** The address of an asset of one application; the shell's name is "host". */
export function getAssetsPath(
  path: string,
  application: string,
  _developmentOrigin?: string,
  options?: string | { folderPath?: string },
): string {
  const folder = (typeof options === 'string' ? options : options?.folderPath) || '/assets/';
  const mark = folder === '/assets/' && !builtElsewhere.has(application) ? readMark() : undefined;
  if (mark && !isPhoneShell()) return `${BASE_HREF}/assets/${mark}/${application}/${path}`;
  const version = mark ?? (VERSIONED.has(path) ? '16012026' : undefined);
  const file = version ? `${path}?v=${version}` : path;
  if (!isPhoneShell()) return `${BASE_HREF}${folder}${application}/${file}`;
  return application === 'host' ? `${folder}${file}` : `/${application}${folder}${file}`;
}
