export const FULL_SCREEN_MEDIA = 'full-screen-media';
export const LIVE_STREAM_BROADCAST = 'live-stream-broadcast';
export const FULL_SCREEN_MODAL_IDS: readonly string[] = [FULL_SCREEN_MEDIA, LIVE_STREAM_BROADCAST];
