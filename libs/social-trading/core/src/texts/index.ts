export * from './translate.pipes';
export * from './translation.service';
export * from '../offered/texts';
