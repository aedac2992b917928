import { environment } from '@wv/core/config';

export const ImageFormat = { JPG: 'jpg', JPEG: 'jpeg', PNG: 'png' } as const;
export type ImageFormat = (typeof ImageFormat)[keyof typeof ImageFormat];

export const POST_ALLOWED_UPLOAD_IMAGE_TYPES: ReadonlySet<ImageFormat> = new Set([
  ImageFormat.PNG,
  ImageFormat.JPG,
  ImageFormat.JPEG,
]);

/** Shown for members without a picture of their own; an asset of the shell. */
export const FALLBACK_PROFILE_AVATAR = 'icons/fallback-profile-photo.svg';

/** At the end of a picture's address, they ask the social cloud for that size. */
export const MediaSizeEnum = { SMALL: '?size=small', MEDIUM: '?size=medium', FULL: '?size=full' } as const;
export type MediaSizeEnum = (typeof MediaSizeEnum)[keyof typeof MediaSizeEnum];

export const generateFileDownloadUrl = (fileId: string): string =>
  `${environment.socialCloudUrl}/api/v3/files/${encodeURIComponent(fileId)}/download`;

export const validateUploadImageExtension = ({ type }: File, allowed: ReadonlySet<string>): boolean =>
  allowed.has(type.replace('image/', ''));

export const getInvalidImageErrorMessage = (allowed: ReadonlySet<ImageFormat> = POST_ALLOWED_UPLOAD_IMAGE_TYPES): string =>
  `Invalid image type uploaded, please use ${[...allowed].join(', ')}.`;
