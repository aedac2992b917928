// Offered to applications that are built elsewhere; no page here needs these.
export * from './observe-visibility-container.directive';
export * from './observe-visibility-tab.directive';
