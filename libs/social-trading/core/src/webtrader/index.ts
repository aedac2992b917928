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
