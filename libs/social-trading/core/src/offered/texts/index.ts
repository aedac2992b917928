export * from './language-list';
export * from './languages';
export * from './localized-date.service';
export * from './translate.pipe';
export * from './translation-loader';
export * from './translation.service';
