import assert from 'node:assert/strict';
import { test } from 'node:test';
import { codecsFor } from '../../libs/social-trading/core/src/webtrader/codec.ts';
import { webtraderProtocol } from '../../libs/social-trading/core/src/webtrader/messages.ts';
import { openGateway } from '../visitor.ts';

const visit = await openGateway();
const { Cli2Ser, Ser2Cli } = codecsFor(webtraderProtocol);
const mood = (body: object) => visit().send('POST', '/stand-in/moods', { body });

test('the binary socket tells of prices and trades, and may send half a frame, fall silent or drop', async () => {
  const ivan = visit();
  await ivan.logIn('ivan.invests');
  const address = () => ivan.send('POST', '/pubapi/social-trading/v1/webtrader/socket-uri', { body: { login: 50240002 } });
  const { pathname, search } = new URL((await address()).body.data.socketUri);
  const read = (data: Buffer) => {
    try {
      return Ser2Cli.decode(new Uint8Array(data));
    } catch {
      return 'broken';
    }
  };
  const open = () => ivan.openSocket(pathname + search, read);
  const { socket, next } = await open();
  const observe = (symbols: string[]) => socket.send(Cli2Ser.encode({ messageType: 0, observeSymbols: { symbols } }).finish());
  const hears = (body: 'onQuote' | 'addOpenTrade' | 'addClosedTrade' | 'onAccountUpdated') =>
    next((frame) => frame !== 'broken' && !!frame[body]);

  observe(['EURUSD', 'NONSENSE']);
  const answer = await next((frame) => frame !== 'broken' && !!frame.observeSymbolsResponse);
  assert.deepEqual(answer !== 'broken' && answer.observeSymbolsResponse?.notFound, ['NONSENSE']);
  await hears('onQuote');

  await ivan.send('POST', '/stand-in/strategies/northwind/turn');
  await hears('addClosedTrade');
  await hears('addOpenTrade');
  await hears('onAccountUpdated');

  await mood({ webtraderSocket: 'half' });
  await next((frame) => frame === 'broken');
  await hears('onQuote');
  await mood({ webtraderSocket: 'silent' });
  observe(['GBPUSD']);
  await assert.rejects(next((frame) => frame !== 'broken' && !!frame.observeSymbolsResponse, 500));
  await mood({ webtraderSocket: 'dropped' });
  await mood({ webtraderSocket: 'closed' });
  await assert.rejects(open());
  await mood({ webtraderSocket: 'open' });
  await open();
  await assert.rejects(ivan.openSocket(`${pathname}?ticket=guessed`, read));
});

test('what is asked of prices while their line stands still arrives once it moves again', async () => {
  const elena = visit();
  await elena.logIn('elena.marin');
  await mood({ socket: 'silent' });
  const { send, next } = await elena.openSocket('/ticks');
  send({ type: 'ticks-subscribe', payload: { symbols: ['EURUSD'] } });
  await assert.rejects(next(({ messages }) => !!messages, 500));
  await mood({ socket: 'open' });
  await next(({ messages }) => !!messages);
});
