// Offered to applications that are built elsewhere; no page here needs these.

/** The parts of a benefit's description. */
export const BenefitSections = { Header: 'Header', Card: 'Card', Step: 'Step', Faq: 'Faq' } as const;
