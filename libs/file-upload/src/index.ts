export * from './control/file-upload';
export {
  FILE_NUMBER_ERROR_KEY,
  FILE_SIZE_ERROR_KEY,
  FILE_TYPE_ERROR_KEY,
  validateFileNumber,
  validateFileSize,
  validateFileType,
} from './control/file-checks';
export * from './control/remove-files';
export * from './control/truncate-file-name.pipe';
export * from './documents/document-field';
export * from './documents/document-upload';
export * from './documents/file-upload-api.service';
export * from './documents/upload-progress';
export * from './identity/identity-check';
export type { StartedCheck } from './identity/identity-check-schemas';
export * from './identity/provider-frame';
export * from './identity/third-party-upload-api.service';
export * from './photos/reduce-picture';
