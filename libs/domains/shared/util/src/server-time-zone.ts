/** The trading server's zone while the user record names none. */
export const FALLBACK_SERVER_TIME_ZONE = 'Asia/Nicosia';
