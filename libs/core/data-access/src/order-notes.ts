/** What devices call the notes of `SentOrders`. */
export const KEY = 'sent-order ';

/** In characters of 6 bits: hundreds of clients share the first, and no two orders of one client are likely to share the second. */
export const [SOURCE, ORDER] = [2, 3];

export const readNotes = () =>
  Object.entries<string>(localStorage)
    .filter(([key]) => key.startsWith(KEY))
    .map(([key, text]) => {
      const [time, source, order, alike = Infinity] = text.split(' ');
      return { reference: key.slice(KEY.length), time: Number(time), source, order, alike: Number(alike) };
    });
