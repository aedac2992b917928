/** Where an article's link can be posted; `{link}` is replaced by it, encoded for an address. */
export const SHARE_OPTIONS = {
  Facebook: 'https://www.facebook.com/sharer/sharer.php?u={link}',
  X: 'https://twitter.com/intent/tweet?url={link}',
  LinkedIn: 'https://www.linkedin.com/sharing/share-offsite/?url={link}',
  WhatsApp: 'https://wa.me/?text={link}',
  Telegram: 'https://t.me/share/url?url={link}',
} as const;
export type ShareOption = keyof typeof SHARE_OPTIONS;
