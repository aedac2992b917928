export * from './breakpoints.service';
