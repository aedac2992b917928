/** The systems that browsers name, each with its version and on phones with the model. */
const SYSTEMS: readonly (readonly [name: string, RegExp])[] = [
  ['ios', /(?<model>iPhone|iPad).*? OS (?<version>[\d_]+)/],
  ['android', /Android (?<version>[\d.]+)(?:; (?<model>[^;)]+))?/],
  ['windows', /Windows NT (?<version>[\d.]+)/],
  ['mac', /Mac OS X (?<version>[\d_.]+)/],
];
const ENGINE = /(?:Chrome|Firefox|Version)\/(?<version>[\d.]+)/;

/** What a browser tells of its device, in the words of the phones' plugin. */
export function describeBrowser(agent = navigator.userAgent): Record<string, string | undefined> {
  const [found] = SYSTEMS.flatMap(([name, pattern]) => {
    const { version, model } = pattern.exec(agent)?.groups ?? {};
    return version ? [{ os: `${name} ${version.replaceAll('_', '.')}`, model }] : [];
  });
  return { ...found, webViewVersion: ENGINE.exec(agent)?.groups?.['version'] };
}
