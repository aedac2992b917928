// In a file of its own, since most clients take part in no competition.
export { CompetitionWatch } from '@wv/social-trading/core/live-competitions';
