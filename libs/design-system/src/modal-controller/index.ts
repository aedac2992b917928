export * from './modal-controller';
export * from './open-page';
export * from './when-all-closed';
