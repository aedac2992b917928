export * from './document-pages';
export * from './profile/document-card';
export * from './profile/missing-step.service';
export * from './profile/profile-verification-navigation.service';
export * from './profile/verification-status-badge';
export * from './routes';
export * from './offered';
