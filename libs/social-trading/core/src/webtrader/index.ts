export * from './account-line';
export * from './gateway-socket-client';
export * from './gateway-tick-adapter';
export * from './gateway-trade-mapper';
export { Cli2SerMsgType, Ser2CliMsgType } from './messages';
export {
  type AccountUpdate,
  type ClosedTrade,
  type ModifyOpenTrade,
  type OpenTrade,
  type QuoteUpdate,
  Cli2Ser,
  Ser2Cli,
  toBidAskSpread,
} from './protocol';
export * from './positions.store';
export * from './web-trader-socket.service';
export * from './web-trader.store';
