export const POST_MAX_VIDEO_UPLOAD_SIZE_MB = 300;
export const MAX_VIDEO_UPLOAD_UNIT = 'mb';
