export * from './compose';
export * from './move-to';
export * from './fake-socket';
export * from './pass-time';
export * from './provide-test-gateway';
export * from './provide-test-texts';
export * from './show-panel-page';
