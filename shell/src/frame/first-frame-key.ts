/** Where `shell/public/first-frame.js` finds what to draw at the next start. */
export const FIRST_FRAME = 'first-frame';
