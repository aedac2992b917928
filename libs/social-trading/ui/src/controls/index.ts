export * from '../offered/controls';
