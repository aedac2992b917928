export * from './further-names';
