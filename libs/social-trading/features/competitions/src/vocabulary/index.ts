import { CompetitionRequests } from './competition-requests';

export const vocabulary = [CompetitionRequests];
