import { DepositDisabledReasonOrder, type PaymentProduct } from '../data/payment-records';

export interface ProductGroup {
  /** The key of its heading. */
  heading: string;
  products: readonly PaymentProduct[];
  /** Why its methods are closed. */
  reason?: string;
}

const ranks: Record<string, number> = DepositDisabledReasonOrder;

/** Only groups that have a method. Unknown reasons come last. */
export function groupProducts(products: readonly PaymentProduct[]): ProductGroup[] {
  const open = products.filter(({ status }) => !status.isDisabled);
  const closed = products.filter(({ status }) => status.isDisabled);
  const rankOf = ([{ status }]: readonly PaymentProduct[]) => ranks[status.reason ?? ''] ?? Infinity;
  // One reason may be told in several ways, and the gateway may give none.
  const wordsOf = ({ status: { reason, action, message } }: PaymentProduct) => JSON.stringify([reason, action, message]);
  const words = [...new Set(closed.map(wordsOf))];
  return [
    { heading: 'funding.savedMethods', products: open.filter(({ savedWallet }) => savedWallet.hasSavedWallet) },
    { heading: 'funding.otherMethods', products: open.filter(({ savedWallet }) => !savedWallet.hasSavedWallet) },
    ...words
      .map((each) => closed.filter((product) => wordsOf(product) === each))
      .sort((one, other) => rankOf(one) - rankOf(other) || 0)
      .map((products) => ({ heading: 'funding.disabledMethods', reason: products[0].status.reason ?? '', products })),
  ].filter((group) => group.products.length);
}
