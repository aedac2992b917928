export * from '../offered/pagination.model';
