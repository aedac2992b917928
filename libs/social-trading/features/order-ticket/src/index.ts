export { OrderTicketComponent } from './ticket';
export { CollapseStrategy } from './ticket.store';
export * from './offered';
