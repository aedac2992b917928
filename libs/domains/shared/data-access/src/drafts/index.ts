export * from './draft';
export * from './drafts';
export * from './keep-draft';
export * from './secrets';
