export * from './profile-card';
