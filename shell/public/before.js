// Runs before the first paint, so that nothing flashes in another theme, layout or language.
{
  const { baseURI, documentElement } = document;
  // Wide screens get the desktop's styles in a browser, but not in the phone shell.
  if ((globalThis.Capacitor?.getPlatform() ?? 'web') === 'web') documentElement.dataset.web = 'true';

  let theme, language;
  try {
    theme = localStorage.getItem('CapacitorStorage.theme');
    language = localStorage.getItem('language');
  } catch {} // storage is switched off
  const isDark = theme === 'dark' || (theme !== 'light' && matchMedia('(prefers-color-scheme: dark)').matches);
  documentElement.classList.toggle('dark', isDark);

  // The installed application always starts at the English address.
  const isInstalled = matchMedia('(display-mode: standalone)').matches;
  if (isInstalled && new URL(baseURI).pathname === '/' && /^(?!en)[a-z]{2}$/.test(language)) {
    location.replace(`/${language}${location.pathname}${location.search}`);
  }
}
