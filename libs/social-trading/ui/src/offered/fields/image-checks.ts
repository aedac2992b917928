import type { ValidationErrors } from '@angular/forms';

export interface ImageRules {
  /** Media types, as "image/png". */
  allowedFormats: string[];
  /** In megabytes of 1,000,000 bytes. */
  maxFileSize: number;
  /** In px. */
  minWidth: number;
  minHeight: number;
  /** Of the drop area, in px. */
  containerHeight: number;
}

/** What keeps a file from being taken, or null. A file that can't be read as a picture is one of an unsupported kind. */
export async function findImageFault(file: File, rules: ImageRules): Promise<ValidationErrors | null> {
  const { allowedFormats, maxFileSize, minWidth, minHeight } = rules;
  const isUnsupported = { imageUnsupported: { allowedFormats } };
  if (!allowedFormats.some((format) => file.type.includes(format))) return isUnsupported;
  if (file.size > maxFileSize * 1_000_000) return { imageMaxSize: { maxSize: maxFileSize } };
  const picture = await createImageBitmap(file).catch(() => null);
  if (!picture) return isUnsupported;
  const isTooSmall = picture.width < minWidth || picture.height < minHeight;
  picture.close();
  return isTooSmall ? { imageMinDimensions: { minWidth, minHeight } } : null;
}
