/** What is told to the marketing service, by name. */
export const SOLITICS_SIDEBAR_PAGE_ENTER = 'SIDEBAR_PAGE_ENTER';
export const SOLITICS_FIREBASE_PUSH = 'FIREBASE_PUSH';
export const SOLITICS_FIREBASE_DENIED = 'FIREBASE_DENIED';
/** For popups of others to close with when the client has followed their link. Ours close with the link itself. */
export const SOLITICS_POPUP_LINK_CLICKED = 'POPUP_LINK_CLICKED';
