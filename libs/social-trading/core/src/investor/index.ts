export * from './investor-account-form-config';
export * from './investor-account.service';
