export * from './follow-control';
export * from './value-control';
