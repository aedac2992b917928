export * from './polls';
export * from './popovers.service';
export * from './rich-text';
export * from './text-patterns';
export * from './video-limit';
