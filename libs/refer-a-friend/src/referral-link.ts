/** The client's own address for friends. It holds the referral token and nothing else; without host or token there is none. */
export function createReferralLink(domain: string | null | undefined, token: string | null | undefined): string {
  if (!domain || !token || !URL.canParse(`https://${domain}`)) return '';
  const link = new URL(`https://${domain}`);
  // Only a host: a path or a name before an "@" would lead friends elsewhere.
  if (link.host !== domain.toLowerCase()) return '';
  link.pathname = '/referral';
  link.searchParams.set('token', token);
  return link.href;
}
