export * from './popup';
export * from './popup-placements';
