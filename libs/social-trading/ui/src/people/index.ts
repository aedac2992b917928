export * from './avatar';
export * from './avatar-badge-wrapper';
export * from './person';
export * from './rank';
export * from './risk';
