// Runs before the first paint, so that a chosen theme never flashes in the other one.
{
  let theme = 'System';
  try {
    theme = localStorage.getItem('theme') ?? theme;
  } catch {} // storage is switched off
  const isDark = theme === 'Dark' || (theme !== 'Light' && matchMedia('(prefers-color-scheme: dark)').matches);
  document.documentElement.classList.toggle('dark', isDark);
}
