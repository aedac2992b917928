export * from './modal-controller';
export * from './open-page';
