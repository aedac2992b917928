/** Plays the marketing service: it shows in the console what it is told, and has one popup for each client who logs in, and the wheel. */
const hear =
  (name) =>
  async (...values) =>
    console.info('marketing', name, ...values);
let delegate;

const make = (tag, text, style) => Object.assign(document.createElement(tag), { textContent: text, style });

/** The real service leaves its element on the page, too, and shows and hides it by a class. */
function showWheel() {
  document.getElementById('solitics-popup-maker')?.remove();
  const button = 'padding: 12px 24px; border-radius: 8px; background: #fff; color: #081863; font-weight: 600';
  const popup = make(
    'div',
    '',
    'position: fixed; inset: 0; z-index: 100000; display: grid; place-items: center; background: #0008',
  );
  const card = make('div', '', 'display: grid; gap: 24px; padding: 40px; border-radius: 16px; background: #081863; color: #fff');
  const outcome = make('strong', 'Spin the wheel for 50 WVC', 'font-size: 20px');
  const spin = make('button', 'Spin', button);
  const close = make('button', 'Close', button);
  spin.onclick = async () => {
    spin.disabled = true;
    const answer = await fetch('/widgets/wheel', { method: 'POST' });
    const { data } = await answer.json();
    outcome.textContent = data ? `You have won ${data.prize} WVC` : 'The wheel is stuck';
  };
  close.onclick = () => {
    popup.classList.remove('solitics-show-modal');
    popup.style.display = 'none';
  };
  popup.id = 'solitics-popup-maker';
  popup.className = 'solitics-show-modal';
  card.append(outcome, spin, close);
  popup.append(card);
  document.body.append(popup);
}

globalThis.Solitics = {
  logout: hear('logout'),
  pageEnter: hear('pageEnter'),
  pageLeave: hear('pageLeave'),
  async emitEvent(event) {
    console.info('marketing', 'emitEvent', event);
    if (event.name === 'SPIN_THE_WHEEL_TRIGGER') setTimeout(showWheel, 500);
  },
  reportPopup: hear('reportPopup'),
  processPushPayload: hear('processPushPayload'),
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
