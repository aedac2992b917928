import type { Area } from '../gateway.ts';

/** What a visitor may know before log-in. */
export const brand: Area = (app, { clients }) => {
  const emails = [
    { language: null, name: 'Support', type: 'support', email: 'support@example.com', default: true },
    { language: 'ar', name: 'الدعم', type: 'support', email: 'support.ar@example.com', default: false },
  ];
  const languages = {
    en: 'English',
    ar: 'العربية',
    de: 'Deutsch',
    es: 'Español',
    fr: 'Français',
    it: 'Italiano',
    pt: 'Português',
    th: 'ไทย',
    ja: '日本語',
  };
  app.get('/terms', (_, reply) =>
    reply
      .type('text/html; charset=utf-8')
      .send(
        '<!doctype html><html lang="en"><title>Terms</title><h1>Terms</h1><p>What the broker and its clients agree on.</p></html>',
      ),
  );
  app.get(`/pubapi/brands/v1/pwa-endpoints-information`, (request) => {
    const query = request.query as { emailType?: string; includeEmail?: string };
    const brandName = request.headers['vz-brand-name'] ?? 'wv';
    const country = clients.find(({ brand }) => brand === brandName)?.country ?? 'DE';
    const origin = `http://${request.headers.host}`;
    return {
      percentage: 74.2,
      riskDisclosure:
        'Trading with leverage carries a high risk of losing money quickly. 74.2% of retail accounts lose money. Only trade with money you can afford to lose.',
      brandName,
      countryCode: country,
      domainSecretKey: 'stand-in',
      membersAreaBaseUrl: origin,
      websiteBaseUrl: origin,
      email: query.includeEmail === 'false' ? [] : emails.filter(({ type }) => !query.emailType || type === query.emailType),
      appBlocked: false,
      supportedLanguages: Object.entries(languages).map(([iso, name]) => ({ iso, name })),
    };
  });
};
