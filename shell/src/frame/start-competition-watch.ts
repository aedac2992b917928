// By itself, since most clients take part in nothing.
export { CompetitionWatch } from '@wv/social-trading/core/live-competitions';
