export * from './pagination.model';
