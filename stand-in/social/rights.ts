import type { Client } from '../clients/clients.ts';

export const isVerified = ({ validation }: Client) => validation === 'Validated';
export const isAbuser = ({ segments }: Client) => segments.includes('abuser');
/** Copy trading opens country by country; the others wait. */
export const mayCopy = ({ segments }: Client) => !segments.includes('copy_waiting_list');
export const mayUse = (client: Client) => isVerified(client) && !isAbuser(client) && mayCopy(client);
