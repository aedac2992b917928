export * from './pageable-form-header';
export * from './switch-to-real-account.service';
