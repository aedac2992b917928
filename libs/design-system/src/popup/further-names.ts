// Offered to applications that are built elsewhere; no page here needs these.
export * from './popup';
export * from './popup-placements';
