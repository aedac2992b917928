export * from './benefit-info';
export * from './benefit-names';
export * from './convert-date-string-to-iso';
export * from './digit.directives';
export * from './sidebar-header';
