export type { EditablePosition } from './position/editable-position';
export { PositionEditComponent } from './position/position-edit';
export { OrderTicketComponent } from './ticket';
export { CollapseStrategy } from './ticket.store';
export * from './offered';
