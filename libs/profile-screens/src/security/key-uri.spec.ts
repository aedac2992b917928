import { keyUri } from './key-uri';

it('keeps the account and the secret whole, whatever characters they contain', () => {
  const uri = new URL(keyUri('WV', 'elena+fx#1&a=b?@example.com', 'AB+/='));
  expect(uri.hash).toBe('');
  expect(decodeURIComponent(uri.pathname)).toMatch(/WV:elena\+fx#1&a=b\?@example\.com$/);
  expect([...uri.searchParams]).toEqual([['secret', 'AB+/=']]);
});
