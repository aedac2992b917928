export * from './popup-placements';
export * from './further-names';
