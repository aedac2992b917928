/** Plays the support service's chat: it answers once, also when the client has closed it meanwhile. */
class LivechatWidget extends HTMLElement {
  #isOpen = false;
  #unread = 0;

  constructor() {
    super();
    this.attachShadow({ mode: 'open' }).innerHTML = `
      <style>
        section { position: fixed; inset-block-end: 16px; inset-inline-end: 16px; z-index: 30000; display: flex; flex-direction: column;
          inline-size: 360px; block-size: min(560px, 100dvh - 32px); border-radius: 12px; overflow: hidden;
          background: var(--background-0); color: var(--text-1000);
          box-shadow: 0 0 0 1px var(--borders-200), 0 8px 32px rgb(0 0 0 / 25%); font: 400 14px / 20px inherit; }
        section[hidden] { display: none }
        @media (max-width: 1024px) { section { inset: 0; inline-size: auto; block-size: auto; border-radius: 0 } }
        header, form { display: flex; gap: 8px; align-items: center; padding: 12px 16px }
        header { border-block-end: 1px solid var(--borders-200) }
        h2 { flex: 1; margin: 0; font-size: 16px }
        ol { flex: 1; margin: 0; padding: 16px; overflow: auto; list-style: none }
        li { inline-size: fit-content; max-inline-size: 85%; margin-block-end: 8px; padding: 8px 12px; border-radius: 12px; background: var(--background-100) }
        li.own { margin-inline-start: auto; background: var(--text-brand); color: var(--text-0) }
        input { flex: 1; min-inline-size: 0; padding: 12px; border: 1px solid var(--borders-300); border-radius: 8px; background: none; color: inherit; font: inherit }
        button { padding: 12px; border: 0; border-radius: 8px; background: none; color: inherit; font: inherit; cursor: pointer }
      </style>
      <section role="dialog" aria-label="Live chat" hidden>
        <header><h2></h2><button type="button" aria-label="Close the chat">✕</button></header>
        <ol aria-live="polite"></ol>
        <form><input aria-label="Message" placeholder="Write a message" /><button>Send</button></form>
      </section>`;
    this.shadowRoot.querySelector('header button').onclick = () => this.open();
    this.shadowRoot.querySelector('form').onsubmit = (event) => {
      event.preventDefault();
      const input = this.shadowRoot.querySelector('input');
      const text = input.value.trim();
      if (!text) return;
      this.#say(text, 'own');
      input.value = '';
      setTimeout(() => this.#answer(), 1500);
    };
  }

  open({ navigationView } = {}) {
    this.#isOpen = !this.#isOpen || !!navigationView;
    const section = this.shadowRoot.querySelector('section');
    section.hidden = !this.#isOpen;
    this.#unread = 0;
    if (this.#isOpen) {
      this.shadowRoot.querySelector('h2').textContent = navigationView === 'ContactForm' ? 'Write to us' : 'Live chat';
      const { firstName } = JSON.parse(this.getAttribute('session-data') ?? '{}');
      if (!this.shadowRoot.querySelector('li')) this.#say(`Hello${firstName ? ` ${firstName}` : ''}, how can we help?`);
      this.shadowRoot.querySelector('input').focus();
    }
    this.dispatchEvent(new CustomEvent(this.#isOpen ? 'widgetOpened' : 'widgetClosed'));
  }

  #answer() {
    this.#say('Thank you. A colleague will be with you in a moment.');
    if (!this.#isOpen) this.dispatchEvent(new CustomEvent('newUnreadMessages', { detail: ++this.#unread }));
  }

  #say(text, sender = '') {
    const line = document.createElement('li');
    line.className = sender;
    line.textContent = text;
    this.shadowRoot.querySelector('ol').append(line);
  }
}
customElements.define('livechat-widget', LivechatWidget);
