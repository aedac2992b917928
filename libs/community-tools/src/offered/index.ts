export * from './polls';
export * from './popovers.service';
export * from './rich-text';
export * from './text-patterns';
export * from './upload-media';
export * from './upload-media-mobile.service';
export * from './upload-media-web.service';
export * from './video-limit';
