export interface PaginationConfiguration {
  id?: string;
  itemsPerPage?: number;
  currentPage?: number;
  /** When the list holds one page of many. */
  totalItems?: number | string | null;
}

/** The settings of one list that is shown in pages. */
export class PaginationModel {
  readonly id: string;
  readonly itemsPerPage: number;
  readonly currentPage: number;
  readonly totalItems: number;

  constructor(collection: readonly unknown[], configuration: PaginationConfiguration = {}) {
    this.id = configuration.id || 'DEFAULT_PAGINATION_ID';
    this.itemsPerPage = configuration.itemsPerPage || 10;
    this.currentPage = configuration.currentPage || 1;
    this.totalItems = Number(configuration.totalItems ?? collection.length);
  }
}
