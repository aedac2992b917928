import type { Client } from '../clients/clients.ts';
import type { World } from '../world.ts';
import type { Plan, Requirement } from './competition-list.ts';
import { isVerified } from './rights.ts';

/** What is asked of everybody who joins a competition, and whether this client meets it. */
export function requirementsOf({ requirements }: Plan, client: Client, { dealing }: World) {
  const sum = client.accounts
    .filter(({ real, role }) => real && !role)
    .reduce((all, { id, currency }) => {
      const book = dealing.books.get(id);
      return all + (book ? dealing.money.of(book).equity * dealing.money.rate(currency, 'USD', false) : 0);
    }, 0);
  const isMet = ({ type, value }: Requirement): boolean => {
    if (type.startsWith('kycStatus')) return isVerified(client);
    if (type.startsWith('sumEquity')) return sum >= Number(value);
    if (type.startsWith('isCountry')) return String(value).split(', ').includes(client.country);
    return client.accounts.some(({ real, plan }) => real && plan.includes('STANDARD'));
  };
  return requirements.map((requirement) => ({ ...requirement, isPassed: isMet(requirement) }));
}
