/** Variables of the page that others set: the phone shell, and scripts of a deployment. */
const OUTSIDE_GLOBALS = ['Capacitor', 'gtag', 'dataLayer', 'Solitics', 'Appcues', 'newrelic', 'FS', 'CloseWatcher'];

/**
 * In browsers, an element with an `id` is also a global variable of that name, unless there is one already. Has to run before
 * content arrives.
 */
export function keepGlobalsFromContent(): void {
  const page = globalThis as unknown as Record<string, unknown>;
  for (const name of OUTSIDE_GLOBALS) page[name] ??= undefined;
}
