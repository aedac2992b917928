import { codecsFor } from '../libs/social-trading/core/src/webtrader/codec.ts';
import { webtraderProtocol } from '../libs/social-trading/core/src/webtrader/messages.ts';
import { median } from './measure.ts';

const ROUNDS = 9;
const { Ser2Cli } = codecsFor(webtraderProtocol);

const quotes = Array.from({ length: 1000 }, (_, at) => ({
  symbol: 'EURUSD',
  bid: 1.1 + at / 1e5,
  ask: 1.2 + at / 1e5,
  timestamp: 1.8e12 + at,
}));
const frames = quotes.map((onQuote) => Ser2Cli.encode({ onQuote }).finish());

/** How many frames the codec of the webtrader link reads in a second. */
export default function webtrader() {
  const rates = Array.from({ length: ROUNDS }, () => {
    const began = performance.now();
    let wrong = 0;
    for (let turn = 0; turn < 300; turn++)
      frames.forEach((frame, at) => (wrong += Number(Ser2Cli.decode(frame).onQuote?.timestamp !== quotes[at].timestamp)));
    if (wrong) throw new Error('The codec reads wrong quotes.');
    return (300 * frames.length) / 1e3 / (performance.now() - began);
  });
  return [{ name: 'million quotes read a second', value: median(rates), limit: 1, atLeast: true }];
}
