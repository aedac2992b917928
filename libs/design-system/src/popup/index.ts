export * from '../offered/popup';
export * from '../offered/popup-placements';
