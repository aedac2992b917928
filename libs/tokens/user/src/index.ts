export * from './user-store';
export * from './further-names';
