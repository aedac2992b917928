/** Variables of the page that others set: the phone shell, and scripts of a deployment. */
const OUTSIDE_GLOBALS = ['Capacitor', 'gtag', 'dataLayer', 'Solitics', 'Appcues', 'newrelic', 'FS', 'CloseWatcher'];

/** The browser lets any element pass for a variable of its `id`, unless there is one. Has to run before content arrives. */
export function keepGlobalsFromContent(): void {
  const page = globalThis as unknown as Record<string, unknown>;
  for (const name of OUTSIDE_GLOBALS) page[name] ??= undefined;
}
