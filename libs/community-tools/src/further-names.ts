// Offered to applications that are built elsewhere; no page here needs these.
export * from './modals/popovers.service';

export const HASHTAG_REGEX = /#(\w+)/g;
export const INSTRUMENT_REGEX = /\$([a-z\d_-]+)/gi;
export const SUPPORT_REGEX = /(?:^|\s)(~support)(?=[\s.,!?;:()[\]'"-]|$)/g;

export const POST_MAX_VIDEO_UPLOAD_SIZE_MB = 300;
export const MAX_VIDEO_UPLOAD_UNIT = 'mb';
