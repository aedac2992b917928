// In a file of its own, since most clients copy nobody.
export { watchCopies } from '@wv/social-trading/core/live-copies';
