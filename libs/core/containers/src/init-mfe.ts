import { BASE_HREF, isPhoneShell } from '@wv/core/util';

/** What a build says about itself. */
export interface Versions {
  revision: string;
  version: string;
  /** The address of the release's record, if it came with pages. */
  release?: string;
}

declare global {
  /** Written into the build of each feature application. */
  const VERSIONS: Versions;
}

/** A feature application announces itself and brings its stylesheet. */
export function initMfe({
  versions,
  environment,
  appFolder,
}: {
  versions: Versions;
  environment: { applicationName: string };
  appFolder: string;
}): void {
  const base = isPhoneShell() ? `/${appFolder}` : `${BASE_HREF}/${appFolder}/${versions.revision}`;
  const link = document.createElement('link');
  link.rel = 'stylesheet';
  link.href = `${base}/styles.css?v=${versions.revision}`;
  document.head.append(link);

  console.groupCollapsed(environment.applicationName);
  console.log('Started application');
  console.log(versions);
  console.groupEnd();
}
