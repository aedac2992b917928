export * from './bid-ask-spread';
export * from './gateway-socket-client';
export * from './gateway-tick-adapter';
export * from './gateway-trade-mapper';
export * from './web-trader-socket.service';
