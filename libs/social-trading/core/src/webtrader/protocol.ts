import { type Message, codecsFor } from './codec';
import { webtraderProtocol } from './messages';

export const codecs = codecsFor(webtraderProtocol);
export const { Cli2Ser, Ser2Cli } = codecs;

type Messages = (typeof webtraderProtocol)['messages'];
export type Cli2Ser = Message<Messages, 'Cli2Ser'>;
export type Ser2Cli = Message<Messages, 'Ser2Cli'>;
export type OpenTrade = Message<Messages, 'OpenTrade'>;
export type ModifyOpenTrade = Message<Messages, 'ModifyOpenTrade'>;
export type ClosedTrade = Message<Messages, 'ClosedTrade'>;
export type AccountUpdate = Message<Messages, 'AccountUpdate'>;
export type QuoteUpdate = Message<Messages, 'QuoteUpdate'>;
