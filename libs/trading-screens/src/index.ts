export { TicketService } from './ticket/ticket.service';
export { tradeRoutes } from './trade/trade.routes';
export { MarketSearchComponent } from './watchlist/market-search';
