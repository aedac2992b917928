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
  const reasons = [...new Set(closed.map(({ status }) => status.reason ?? ''))].sort(
    (one, other) => (ranks[one] ?? Infinity) - (ranks[other] ?? Infinity) || 0,
  );
  return [
    { heading: 'funding.savedMethods', products: open.filter(({ savedWallet }) => savedWallet.hasSavedWallet) },
    { heading: 'funding.otherMethods', products: open.filter(({ savedWallet }) => !savedWallet.hasSavedWallet) },
    ...reasons.map((reason) => ({
      heading: 'funding.disabledMethods',
      reason,
      products: closed.filter(({ status }) => (status.reason ?? '') === reason),
    })),
  ].filter((group) => group.products.length);
}
