export * from './languages';
export * from './localized-date.service';
export * from './translate.pipes';
export * from './translation.service';
export * from './further-names';
