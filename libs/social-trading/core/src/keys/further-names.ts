// Offered to applications that are built elsewhere; no page here needs these.
export * from './competition-keys';
export * from './error-keys';
export * from './faq-keys';
export * from './header-keys';
export * from './placeholder-keys';
export * from './portfolio-keys';
export * from './provider-area-keys';
export * from './setting-keys';
export * from './social-competitions-keys';
export * from './user-validation-keys';
export * from './validation-message-keys';
export * from './wallet-keys';
