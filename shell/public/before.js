// Runs before the first paint, so that a chosen theme never flashes in the other one.
{
  let theme;
  try {
    theme = localStorage.getItem('CapacitorStorage.theme');
  } catch {} // storage is switched off
  const isDark = theme === 'dark' || (theme !== 'light' && matchMedia('(prefers-color-scheme: dark)').matches);
  document.documentElement.classList.toggle('dark', isDark);
}
