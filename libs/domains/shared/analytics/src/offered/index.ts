export * from './appsflyer-initializer';
export * from './attribution-names';
export * from './investor-attribution-header';
export * from './product-tour-flow-events';
export * from './safe-json-parse';
export * from './sidebar-page-tracking.service';
