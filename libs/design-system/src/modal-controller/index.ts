export * from './modal-controller';
