/** Plays the marketing service: it shows in the console what it is told, and has one popup for each client who logs in. */
const hear =
  (name) =>
  async (...told) =>
    console.info('marketing', name, ...told);
let delegate;

globalThis.Solitics = {
  logout: hear('logout'),
  pageEnter: hear('pageEnter'),
  pageLeave: hear('pageLeave'),
  emitEvent: hear('emitEvent'),
  reportPopup: hear('reportPopup'),
  setPopupDelegate: (wanted) => (delegate = wanted),
  async login(client) {
    console.info('marketing', 'login', client);
    const webhook = {
      heading: 'Trade gold with tighter spreads',
      body: '<p>Until Friday, gold costs you <strong>a third less</strong>.</p>',
      ctaText: 'See the price',
      ctaLink: '/trades',
      disclaimer: 'Trading carries a risk of loss.',
    };
    setTimeout(() => delegate?.shouldOpen({ html: '<div id="wv-solitics-popup"></div>', webhook }), 2000);
  },
};
