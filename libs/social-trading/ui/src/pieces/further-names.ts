// Offered to applications that are built elsewhere; no page here needs these.
export * from './bottom-navigation';
export * from './card';
export * from './defer-card';
export * from './dialog-close-button';
export * from './image';
export * from './key-value-box';
export * from './key-value-option';
export * from './loading';
export * from './progress-bar';
export * from './rebuy-button';
export * from './slide-toggle';
export * from './strategy-hidden-by-rules';
