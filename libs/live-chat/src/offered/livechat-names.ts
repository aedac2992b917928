/** What the outside chat asks of the page. */
export const LiveChatWidgetActionTypes = {
  DocumentUpload: 'DocumentUpload',
  UserProfileView: 'UserProfileView',
  Login: 'Login',
  ForgotPassword: 'ForgotPassword',
  NavigateTo: 'NavigateTo',
  OpenInBrowser: 'OpenInBrowser',
} as const;
export type LiveChatWidgetActionTypes = (typeof LiveChatWidgetActionTypes)[keyof typeof LiveChatWidgetActionTypes];

/** Where a client writes from. The chat's agents sort by these texts, two blanks included. */
export const LivechatOrigins = {
  MembersArea: 'Members Area',
  Public: 'LiveChat  widget on WWW',
  PWAMA: 'PWA MA',
  PWAPublic: 'PWA Public',
} as const;
export type LivechatOrigins = (typeof LivechatOrigins)[keyof typeof LivechatOrigins];

export const ClientType = { ExistingClient: 'Existing Client', NewClient: 'New Client' } as const;
export type ClientType = (typeof ClientType)[keyof typeof ClientType];

export const LiveChatTheme = { New: 'new' } as const;
export type LiveChatTheme = (typeof LiveChatTheme)[keyof typeof LiveChatTheme];

export const LiveChatColorMode = { Light: 'light', Dark: 'dark' } as const;
export type LiveChatColorMode = (typeof LiveChatColorMode)[keyof typeof LiveChatColorMode];

export const LiveChatSOpenedChatFromParam = { PWA: 'PWA' } as const;
export type LiveChatSOpenedChatFromParam = (typeof LiveChatSOpenedChatFromParam)[keyof typeof LiveChatSOpenedChatFromParam];

export const LiveChatSPageCategory = { Main: 'main', Partners: 'partners' } as const;
export type LiveChatSPageCategory = (typeof LiveChatSPageCategory)[keyof typeof LiveChatSPageCategory];
