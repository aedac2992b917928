/** A picture or a video of the client's, before it is sent. */
export interface MediaItem {
  file: File;
  /** Shows it on this page. Release an address that begins with "blob:" when it is no longer needed. */
  mediaSrc: string;
}

export interface MediaFailure {
  /** There is nothing to tell the client. */
  canceled: boolean;
  error: string;
}

export const toMediaItem = (file: File): MediaItem => ({ file, mediaSrc: URL.createObjectURL(file) });

export function base64ToFile(data: string, name: string, type: string): MediaItem {
  const text = atob(data);
  const bytes = new Uint8Array(text.length);
  for (let at = 0; at < text.length; at++) bytes[at] = text.charCodeAt(at);
  return toMediaItem(new File([bytes], name, { type }));
}

export const PICTURE_NAME = 'profile-image';

export function dataUrlToFile(url: string): MediaItem {
  const [head, data] = url.split(',');
  return base64ToFile(data, PICTURE_NAME, head.slice(head.indexOf(':') + 1, head.indexOf(';')));
}
