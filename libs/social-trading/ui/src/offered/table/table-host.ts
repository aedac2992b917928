import type { Type, ViewContainerRef } from '@angular/core';
import type { Row, TableColumn } from '../../table/column';
import type { TableCellTemplatesComponent } from './cell-templates';

/** Holds the named cells of all tables, once they have been created. */
export abstract class CellTemplatesView {
  templates?: TableCellTemplatesComponent;
}

/** For a view that creates its table by itself: where, which, and with what. */
export class TableHostComponent<R extends Row = Row> extends CellTemplatesView {
  columns: readonly TableColumn<R>[] = [];
  rows: readonly R[] = [];

  constructor(
    protected readonly viewContainerRef: ViewContainerRef,
    protected readonly component: Type<unknown>,
  ) {
    super();
  }

  get cellTemplates(): TableCellTemplatesComponent | undefined {
    return this.templates;
  }
}
