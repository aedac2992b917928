export * from './appsflyer-initializer';
export * from './attribution-names';
export * from './safe-json-parse';
export * from './sidebar-page-tracking.service';
