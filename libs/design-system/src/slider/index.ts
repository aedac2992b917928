export * from '../offered/slider';
