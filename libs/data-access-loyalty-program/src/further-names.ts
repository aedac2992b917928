// Offered to applications that are built elsewhere; no page here needs these.

/** The parts of a benefit's description. */
export const BenefitSections = { Header: 'Header', Card: 'Card', Step: 'Step', Faq: 'Faq' } as const;

/** How long the marketing service may need between two popups, in ms. */
export const SOLITICS_COOLDOWN_TIMEOUT = 20_000;
