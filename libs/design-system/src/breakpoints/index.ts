export * from './breakpoints.service';
export * from './layout-guards';
