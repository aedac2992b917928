import { getNativePlugin } from '@wv/core/util';
import type { Observable } from 'rxjs';
import type { MediaFailure, MediaItem } from '../media/media-item';
import { UploadMediaMobileService } from './upload-media-mobile.service';
import { UploadMediaWebService } from './upload-media-web.service';

/** Asks the client for pictures and videos. Each call begins once it is subscribed to. */
export abstract class UploadMediaAbstractService {
  /** One picture from the device's own camera. A browser has none, and returns an empty record. */
  abstract uploadCameraPhoto(): Observable<MediaItem | MediaFailure | Record<string, never>>;
  /** @param chosen How many the client has chosen before. */
  abstract uploadGalleryPhoto(chosen?: number, isSingle?: boolean): Observable<MediaItem[] | MediaFailure>;
  abstract uploadGalleryVideo(): Observable<MediaItem | MediaFailure>;
}

/** A phone without the camera's plugin can still open the browser's own chooser. */
export const uploadMediaFactory = (): UploadMediaAbstractService =>
  getNativePlugin('Camera') ? new UploadMediaMobileService() : new UploadMediaWebService();
