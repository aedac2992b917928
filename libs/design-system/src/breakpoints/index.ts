export * from './breakpoints.service';
export * from './further-names';
