/** What is told to the marketing service, by name. */
export const SOLITICS_SIDEBAR_PAGE_ENTER = 'SIDEBAR_PAGE_ENTER';
export const SOLITICS_FIREBASE_PUSH = 'FIREBASE_PUSH';
export const SOLITICS_FIREBASE_DENIED = 'FIREBASE_DENIED';
/** With this a popup closes when the client has followed its link. */
export const SOLITICS_POPUP_LINK_CLICKED = 'POPUP_LINK_CLICKED';
