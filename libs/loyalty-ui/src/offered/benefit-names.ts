/** The parts of a benefit's description. */
export const SectionEnum = { Header: 'header', Card: 'card', Step: 'step', Faq: 'faq', Footer: 'footer' } as const;

export const BenefitType = { Benefit: 'Benefit', Marketplace: 'MarketplaceReward' } as const;
