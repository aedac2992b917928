// Draws the frame as a client last saw it on this device, until the application has started and draws its own. It stands in the
// page's head: in the body it would wait for the style sheet, and the browser would paint an empty page first.
{
  let frame = {};
  try {
    if (localStorage.accessToken) frame = JSON.parse(localStorage.getItem('first-frame')) ?? {};
  } catch {} // storage is switched off
  const { lang, dataset } = document.documentElement;
  const svg = 'http://www.w3.org/2000/svg';
  const { assets } = dataset;
  const marked = dataset.web ? `/ng-mfes/assets/${assets}/host/icons-opening.svg` : `/assets/icons-opening.svg?v=${assets}`;
  const sheet = assets ? marked : '/ng-mfes/assets/host/icons.svg'; // the development server has them all in one
  const make = (name, className, ...content) => {
    const element = Object.assign(document.createElement(name), { className });
    element.append(...content);
    return element;
  };
  const draw = (icon) => {
    const drawing = document.createElementNS(svg, 'svg');
    const use = document.createElementNS(svg, 'use');
    use.setAttribute('href', `${sheet}#${icon}`);
    drawing.append(use);
    return drawing;
  };
  const drawEntry = ({ path, icon, text }) => {
    const entry = Object.assign(make('a', 'entry', draw(icon), make('span', '', text)), { href: `/${path}` });
    entry.classList.toggle('active', location.pathname.endsWith(path));
    return entry;
  };
  const drawFrame = () => {
    const brand = make('a', 'brand', draw('brand-mark'));
    const menu = make('nav', '', brand, ...frame.entries.map(drawEntry), make('i', 'chat-place'));
    const rows = Array.from({ length: 12 }, () => make('i', ''));
    const shape = make('div', 'members-frame first-frame', make('header', '', make('i', '')), menu, make('main', '', ...rows));
    shape.classList.toggle('demo', frame.isDemo);
    shape.inert = true;
    return shape;
  };
  const isDesktop = dataset.web === 'true' && matchMedia('(width > 64em)').matches;
  if (frame.language === lang && frame.isDesktop === isDesktop) {
    // Browsers that know how wait for the application's place before they paint anything.
    const href = `${location.pathname}${location.search}#application`;
    document.head.append(Object.assign(document.createElement('link'), { rel: 'expect', blocking: 'render', href }));
    new MutationObserver((_, observer) => {
      const place = document.getElementById('application');
      if (!place) return;
      observer.disconnect();
      place.after(drawFrame());
    }).observe(document, { childList: true, subtree: true });
  }
}
