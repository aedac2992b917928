export { TicketService } from './ticket/ticket.service';
export { tradeRoutes } from './trade/trade.routes';
