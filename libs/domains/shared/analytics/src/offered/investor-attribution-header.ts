import { INVESTOR_HEADERS } from '../attribution/investor-headers';

/** From each attribution cookie to the header that carries it when somebody opens an investor account. */
export const InvestorAttributionHeader = { ...INVESTOR_HEADERS, marketingcampaign: 'vz-marketing-campaign' } as const;
