import { LANGUAGES } from '../../libs/core/config/src/languages.ts';
import type { Area } from '../gateway.ts';

/** In other languages, the application has a warning of its own. */
const RISK_DISCLOSURES: Record<string, string> = {
  ar: 'ينطوي التداول بالرافعة المالية على مخاطر عالية بخسارة المال سريعًا. 74.2% من حسابات الأفراد تخسر المال. لا تتداول إلا بمال يمكنك تحمّل خسارته.',
  en: 'Trading with leverage carries a high risk of losing money quickly. 74.2% of retail accounts lose money. Only trade with money you can afford to lose.',
};

/** What a visitor may know before log-in. */
export const brand: Area = (app, { clients }) => {
  const emails = [
    { language: null, name: 'Support', type: 'support', email: 'support@example.com', default: true },
    { language: 'ar', name: 'الدعم', type: 'support', email: 'support.ar@example.com', default: false },
  ];
  /** Pages of the broker's own web site. */
  const site = {
    terms: ['Terms', 'What the broker and its clients agree on.'],
    'cookie-policy': ['Cookie policy', 'What the broker remembers of its visitors.'],
    'help-center': ['Help centre', 'Answers to what clients ask most.'],
  };
  for (const [page, [title, text]] of Object.entries(site)) {
    const markup = `<!doctype html><html lang="en"><title>${title}</title><h1>${title}</h1><p>${text}</p></html>`;
    for (const path of [`/${page}`, `/:language/${page}`])
      app.get(path, (_, reply) => reply.type('text/html; charset=utf-8').send(markup));
  }
  app.get(`/pubapi/brands/v1/pwa-endpoints-information`, (request) => {
    const query = request.query as { emailType?: string; includeEmail?: string };
    const brandName = request.headers['vz-brand-name'] ?? 'wv';
    const country = clients.find(({ brand }) => brand === brandName)?.country ?? 'DE';
    const origin = `http://${request.headers.host}`;
    return {
      percentage: 74.2,
      riskDisclosure: RISK_DISCLOSURES[request.headers['accept-language']?.slice(0, 2) ?? 'en'] ?? '',
      brandName,
      countryCode: country,
      domainSecretKey: 'stand-in',
      membersAreaBaseUrl: origin,
      websiteBaseUrl: origin,
      email: query.includeEmail === 'false' ? [] : emails.filter(({ type }) => !query.emailType || type === query.emailType),
      appBlocked: false,
      supportedLanguages: LANGUAGES.map(({ iso, title: name }) => ({ iso, name })),
    };
  });
};
