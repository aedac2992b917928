// Offered to applications that are built elsewhere; no page here needs these.
export * from './gateway-socket-client';
export * from './gateway-tick-adapter';
export * from './gateway-trade-mapper';

export function toBidAskSpread(quote?: { readonly bid: number; readonly ask: number }) {
  const { bid, ask } = quote ?? {};
  return { bid, ask, spread: Math.abs(Number(bid) - Number(ask)) };
}
