export * from './drafts';
export * from './keep-draft';
