import type { Area } from '../gateway.ts';

const PICTURES = '/stand-in/offers';

const card = (sign: string, title: string, description: string | null, relativeActionUrl: string, amount?: number) => ({
  title,
  description,
  amount,
  currency: amount ? 'USD' : null,
  imageUrl: `${PICTURES}/${encodeURIComponent(sign)}`,
  relativeActionUrl,
  queryParams: null,
});

const cards = [
  card('$35', 'Earn {amount} per friend', 'Share your link.', '/refer-a-friend', 35),
  card('1:1', 'Practise with a demo account', 'Real prices, no risk.', '/profile/register/demo-account'),
  card('25', 'Learn in a webinar', 'Free, with your questions.', '/webinars'),
  card('WVC', 'Collect coins as you trade', null, '/member/loyalty_status'),
  card('+', 'Add money in a minute', 'Cards, banks and wallets.', '/payment/deposit'),
];

/** What the broker advertises, with its pictures. */
export const offers: Area = (app, { sessions }) => {
  app.get('/pubapi/promotions-service/v4/promotions', (request) => {
    sessions.clientOf(request);
    return { data: cards };
  });
  app.get<{ Params: { sign: string } }>(`${PICTURES}/:sign`, ({ params: { sign } }, reply) => {
    const text = sign.replace(/[^\w$:+]/g, '');
    return reply
      .type('image/svg+xml')
      .send(
        `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 264 120"><rect width="264" height="120" fill="#081863"/>` +
          `<text x="254" y="108" text-anchor="end" font-family="sans-serif" font-weight="700" font-size="130" fill="#1430b8">${text}</text></svg>`,
      );
  });
};
