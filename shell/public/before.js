// Runs before all other scripts, and before the first paint: nothing flashes in another theme, layout or language.
{
  // Nobody is measured before they have agreed. The tag manager reads the arguments of each call as one entry.
  globalThis.dataLayer ??= [];
  globalThis.gtag = function () {
    dataLayer.push(arguments);
  };
  const denied = { ad_storage: 'denied', ad_user_data: 'denied', ad_personalization: 'denied', analytics_storage: 'denied' };
  gtag('consent', 'default', denied);

  const { baseURI, documentElement } = document;
  const phone = globalThis.Capacitor;
  // Wide screens get the desktop's styles in a browser, but not in the phone shell.
  if ((phone?.getPlatform() ?? 'web') === 'web') documentElement.dataset.web = 'true';

  let theme, language;
  try {
    theme = localStorage.getItem('CapacitorStorage.theme');
    language = localStorage.getItem('language');
  } catch {} // storage is switched off
  const isDark = theme === 'dark' || (theme !== 'light' && matchMedia('(prefers-color-scheme: dark)').matches);
  documentElement.classList.toggle('dark', isDark);

  // Installed and phone applications always start at the English address.
  const goOnIn = (language, page) => {
    if (new URL(baseURI).pathname === '/' && /^(?!en)[a-z]{2}$/.test(language)) location.replace(`/${language}${page}`);
  };
  if (matchMedia('(display-mode: standalone)').matches) goOnIn(language, location.pathname + location.search);
  // By the file's name: a phone shell answers every other address with the English page.
  phone?.Plugins?.Preferences?.get({ key: 'language' }).then(({ value }) => goOnIn(value, '/index.html'));
}
