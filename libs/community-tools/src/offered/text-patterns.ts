export const HASHTAG_REGEX = /#(\w+)/g;
export const INSTRUMENT_REGEX = /\$([a-z\d_-]+)/gi;
export const SUPPORT_REGEX = /(?:^|\s)(~support)(?=[\s.,!?;:()[\]'"-]|$)/g;
