/** What other applications may open. */
export const exposed = {
  './Routes': () => import('./routes'),
  './TradeIdeas': () => import('./trade-ideas'),
  './TradeWrap': () => import('./trade-wrap'),
  './Flags': () => import('./flags'),
};
