export * from './profile/document-card';
export * from './routes';
