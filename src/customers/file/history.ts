import { getAuthToken } from '../../data/accounts';
import { callLambda } from '../../data/functions';

/** A line of a receipt names what was sold; its price is in cents, below 0 when the sale was cancelled. */
export interface ReceiptLine {
  readonly productId?: string;
  readonly serviceId?: string;
  readonly cureId?: string;
  readonly giftVoucherId?: string;
  readonly price: number;
  /** As it was called when it was sold. */
  readonly title?: string;
}

export interface ReceiptSummary {
  readonly receiptId: string;
  readonly posPeriodId: string;
  readonly createdAt: number;
  readonly lines: readonly ReceiptLine[];
}

interface Revenue {
  readonly revenue: number;
}

/** Money in cents. */
export interface CustomerStats {
  readonly appointments?: {
    readonly byWeb: number;
    readonly byPro: number;
    readonly byWebRate: number;
    readonly total: number;
    /** Weeks between two visits. */
    readonly frequency: number;
  };
  readonly revenue?: {
    readonly total: number;
    readonly average: number;
    readonly totalByService: number;
    readonly totalByProduct: number;
    readonly byService?: readonly (Revenue & { readonly serviceId: string })[];
    readonly byProduct?: readonly (Revenue & { readonly productId: string })[];
  };
}

export interface CustomerHistory {
  /** Newest first. */
  readonly receipts: readonly ReceiptSummary[];
  readonly stats: CustomerStats;
}

interface Asked {
  readonly businessId: string;
  readonly customerId: string;
  readonly hasPOS: boolean;
}

/** What the salon's server knows of the customer's past. */
export async function fetchCustomerHistory({ hasPOS, ...customer }: Asked): Promise<CustomerHistory> {
  const token = await getAuthToken();
  const [receipts, stats] = await Promise.all([
    hasPOS ? callLambda<readonly ReceiptSummary[] | null>('getCustomerReceipts', { ...customer, token }) : [],
    callLambda<CustomerStats>('getCustomerStats', { ...customer, hasPOS, token }),
  ]);
  return { receipts: [...(receipts ?? [])].sort((a, b) => b.createdAt - a.createdAt), stats };
}

export interface BoughtProduct {
  readonly productId: string;
  readonly title?: string;
  readonly lastSale: number;
  readonly spent: number;
  readonly sales: number;
}

/** The products of all receipts, in the order in which they first appear. A cancellation takes one sale off. */
export function boughtProducts(receipts: readonly ReceiptSummary[]): readonly BoughtProduct[] {
  const products = new Map<string, BoughtProduct>();
  for (const { createdAt, lines } of receipts) {
    for (const { productId, title, price } of lines) {
      if (!productId) continue;
      const known = products.get(productId);
      products.set(productId, {
        productId,
        title: known?.title ?? title,
        lastSale: Math.max(known?.lastSale ?? 0, price < 0 ? 0 : createdAt),
        spent: (known?.spent ?? 0) + price,
        sales: (known?.sales ?? 0) + (price < 0 ? -1 : 1),
      });
    }
  }
  return [...products.values()].filter(({ sales }) => sales > 0);
}
