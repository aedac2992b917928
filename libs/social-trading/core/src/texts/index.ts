export * from './translate.pipes';
export * from '../offered/texts';
