// For feature applications. They load all that any of them takes from an entry point, and a calendar is too heavy for that.
export * from './date-dropdown-filter';
export * from './dropdown-filter';
export * from './filter.directive';
export { getDateForPeriod, getDateRange, injectDateRange, toIsoDay } from './periods';
export * from './tab-filters';
