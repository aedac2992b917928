export function toBidAskSpread(quote?: { readonly bid: number; readonly ask: number }) {
  const { bid, ask } = quote ?? {};
  return { bid, ask, spread: Math.abs(Number(bid) - Number(ask)) };
}
