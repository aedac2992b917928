import { toBidAskSpread } from '../offered/webtrader/bid-ask-spread';
import { codecs } from './protocol';

type Name = keyof typeof codecs;
const bytes = (hex: string) => Uint8Array.from(hex.match(/\S+/g) ?? [], (byte) => parseInt(byte, 16));
const hex = (frame: Uint8Array) => Array.from(frame, (byte) => byte.toString(16).padStart(2, '0')).join(' ');
const read = (name: Name, text: string): object => codecs[name].decode(bytes(text));
const write = (name: Name, json: object) =>
  hex((codecs[name] as typeof codecs.Ser2Cli).encode(codecs[name].fromJSON(json) as never).finish());

const EURUSD = '45 55 52 55 53 44';

it.each<[Name, string, object]>([
  ['Cli2Ser', '10 00', {}],
  [
    'Cli2Ser',
    `08 01 10 00 1a 08 0a 06 ${EURUSD}`,
    { requestId: 1, messageType: 'ObserveSymbolsMsgType', observeSymbols: { symbols: ['EURUSD'] } },
  ],
  ['Cli2Ser', '10 01', { messageType: 'GetTicksMsgType' }],
  ['Cli2Ser', '10 01', { messageType: 1 }],
  ['Cli2Ser', '10 ff ff ff ff ff ff ff ff ff 01', { messageType: '1' }],
  ['Ser2Cli', '', {}],
  ['Ser2Cli', '10 02 2a 03 08 ac 02', { messageType: 2, removeOpenTrade: { tradeId: 300 } }],
  ['Ser2Cli', '10 15 c2 01 04 08 07 10 09', { messageType: 21, orderConfirmation: { referenceId: 7, tradeId: 9 } }],
  [
    'Ser2Cli',
    '10 12 aa 01 0b 0a 09 08 02 12 05 08 64 10 c8 01',
    {
      messageType: 'ApiHealthStatusMsgType',
      apiHealthStatus: { trading: { reason: 'MAINTENANCE', duration: { fromTimeStamp: 100, toTimeStamp: 200 } } },
    },
  ],
  ['OpenTrade', '08 05 62 00', { tradeId: 5, Links: {} }],
  ['GetOpenAndPendingOrdersResponse', '0a 02 08 01 0a 02 08 02', { openTrades: [{ tradeId: 1 }, { tradeId: 2 }] }],
  ['WatchlistSymbolsUpdate', '08 05 12 04 01 02 ac 02', { watchlistId: 5, symbolIds: [1, 2, 300] }],
  ['WatchlistSymbolsUpdate', '08 05 12 00', { watchlistId: 5 }],
  ['TradingHealth', '', { reason: 'OK' }],
  ['ApiHealthReport', '0a 00', { trading: {} }],
  ['CommandError', '0a 02 6e 6f 0a 02 67 6f', { errors: ['no', 'go'] }],
  ['CommandError', '0a 06 d8 b9 d8 b1 c3 a9', { errors: ['عرé'] }],
  [
    'QuoteUpdate',
    `0a 06 ${EURUSD} 11 00 00 00 00 00 00 f8 3f 19 00 00 00 00 00 00 fc 3f`,
    { symbol: 'EURUSD', bid: 1.5, ask: '1.75', timestamp: 0 },
  ],
  ['HealthDuration', '08 ff ff ff ff ff ff ff 0f', { fromTimeStamp: Number.MAX_SAFE_INTEGER }],
  ['HealthDuration', '08 80 80 80 80 80 80 80 80 80 01', { fromTimeStamp: -(2 ** 63) }],
])('%s travels as %s', (name, frame, json) => {
  expect(write(name, json)).toBe(frame);
  expect(read(name, frame)).toEqual(codecs[name].fromJSON(json));
});

it('writes NaN, but no negative zero', () => {
  const written = codecs.TickQuote.encode({ bid: -0, ask: NaN }).finish();
  expect(codecs.TickQuote.decode(written)).toEqual({ bid: 0, ask: NaN, timestamp: 0 });
  expect(written).toHaveLength(9);
});

it.each<[string, Name, string, object]>([
  [
    'skips fields that it does not know',
    'Ser2Cli',
    'b8 01 05 ba 01 01 09 bd 01 00 00 00 00 cb 01 08 01 cc 01 08 03',
    { requestId: 3 },
  ],
  ['skips all fields of an empty message', 'ChangeServer', '08 05 12 01 00', {}],
  ['keeps a number that names no type', 'Ser2Cli', '10 14', { messageType: 20 }],
  ['takes the last of two bodies', 'Ser2Cli', '2a 02 08 01 2a 00', { removeOpenTrade: { tradeId: 0 } }],
  [
    'reads ids one by one, too',
    'WatchlistSymbolsUpdate',
    '08 05 10 01 12 01 02 10 ac 02',
    { watchlistId: 5, symbolIds: [1, 2, 300] },
  ],
  ['rounds what is far below zero', 'RemoveOpenTrade', '08 ff ff ff ff ff ff ff ef ff 01', { tradeId: -(2 ** 53) }],
])('%s', (_, name, frame, record) => {
  expect(read(name, frame)).toMatchObject(record);
});

const tooLarge = 'Value is larger than Number.MAX_SAFE_INTEGER';
const tooShort = 'The message ends too early';
it.each([
  ['2a 09 08 80 80 80 80 80 80 80 10', tooLarge],
  ['2a 09 08 ff ff ff ff ff ff ff 7f', tooLarge],
  ['2a 03 08 ac', tooShort],
  ['2a 01 08 01', tooShort],
  ['10 80', tooShort],
  ['82', tooShort],
  ['ba 01 05 00', tooShort],
  ['bb 01 08 01', tooShort],
  ['22 05 21 00 00 00 00', 'bounds'],
  ['bf 01', 'wire type 7'],
  ['10 80 80 80 80 80 80 80 80 80 80 01', 'ten bytes'],
])('refuses the frame %s', (frame, reason) => {
  expect(() => read('Ser2Cli', frame)).toThrow(reason);
});

it.each<[Name, object, object]>([
  ['Ser2Cli', {}, { requestId: 0, messageType: 'OnQuoteMsgType' }],
  ['Ser2Cli', { messageType: 20 }, { requestId: 0, messageType: 'UNRECOGNIZED' }],
  ['OrderConfirmation', { referenceId: 7, tradeId: 0 }, { referenceId: 7 }],
  ['RemoveOpenTrade', { tradeId: 2.5 }, { tradeId: 3 }],
  ['TradingHealth', { reason: 5 }, { reason: 'UNRECOGNIZED' }],
  ['ObserveSymbolsResponse', { notFound: ['X'] }, { symbols: [], notFound: ['X'] }],
])('%s %o has the JSON form %o', (name, record, json) => {
  const codec = codecs[name] as typeof codecs.Ser2Cli;
  expect(codec.toJSON(codec.fromPartial(record))).toEqual(json);
});

it('makes whole records of JSON and of partial ones', () => {
  const health = (reason: unknown) => codecs.TradingHealth.fromJSON({ reason }).reason;
  expect(['NOK', 'ok', 2, '2', 9, 'toString'].map(health)).toEqual([1, -1, 2, -1, -1, -1]);
  expect(codecs.TickQuote.fromJSON({ bid: ' 1.5 ', ask: true, timestamp: 'soon', more: 1 })).toEqual({
    bid: 1.5,
    ask: 1,
    timestamp: NaN,
  });
  expect(codecs.ObserveSymbols.fromJSON({ symbols: [1.5, true] }).symbols).toEqual(['1.5', 'true']);
  expect(codecs.ObserveSymbols.fromJSON({ symbols: 'EURUSD' }).symbols).toEqual([]);
  const symbols = ['EURUSD'];
  const request = codecs.Cli2Ser.fromPartial({ requestId: null, observeSymbols: { symbols } });
  expect(request).toEqual({ requestId: 0, messageType: 0, observeSymbols: { symbols } });
  expect(request.observeSymbols?.symbols).not.toBe(symbols);
});

it('tells the spread of any quote', () => {
  expect(toBidAskSpread({ bid: 10, ask: 10.5 })).toEqual({ bid: 10, ask: 10.5, spread: 0.5 });
  expect(toBidAskSpread({ bid: 10.5, ask: 10 }).spread).toBe(0.5);
  expect(toBidAskSpread()).toEqual({ spread: NaN });
});
