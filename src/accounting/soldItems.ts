interface Totals {
  readonly totalRevenue: number;
  readonly totalAmount: number;
  readonly totalDiscount: number;
  readonly totalMargin?: number;
}

interface Item {
  readonly name: string;
  readonly revenue: number;
  readonly amount: number;
  readonly discount: number;
  readonly margin?: number;
}

export interface ItemsBySet {
  readonly data?: Readonly<
    Record<
      string,
      {
        readonly name: string;
        readonly children?: readonly Item[];
        readonly categoryTotals: {
          readonly totalRevenueCategory: number;
          readonly totalAmountCategory: number;
          readonly totalDiscountCategory: number;
          readonly totalMarginCategory?: number;
        };
      }
    >
  >;
  readonly totals: Totals;
}

interface Groups {
  readonly byService: ItemsBySet;
  readonly byProduct: ItemsBySet;
  readonly byOther: { readonly totals: Totals };
}

export interface RevenuesBySeller extends Groups {
  readonly totals: Totals;
  readonly bySeller?: readonly {
    readonly sellerId: string;
    readonly sellerName: string;
    readonly totals: Totals;
    readonly data: Groups;
  }[];
}

export interface ItemsRow extends Required<Item> {
  /** The line that adds a set up, above its items. */
  readonly isSet: boolean;
}

export interface SoldAhead {
  readonly data?: Readonly<Record<string, Omit<Item, 'name'> & { readonly elementName?: string }>>;
  readonly totals: Totals;
}

export interface RevenuesSoldAhead {
  readonly byGiftVoucher: SoldAhead;
  readonly byCure: SoldAhead;
}

const footerOf = (totals: Totals) => ({
  isFooter: true as const,
  isSet: false,
  name: '',
  revenue: totals.totalRevenue,
  amount: totals.totalAmount,
  discount: totals.totalDiscount,
  margin: totals.totalMargin ?? 0,
});

/** Vouchers or packages, and the line that adds them up. */
export const modelRows = ({ data, totals }: SoldAhead) => ({
  rows: Object.values(data ?? {}).map(
    ({ elementName = '', ...item }): ItemsRow => ({ margin: 0, ...item, name: elementName, isSet: false }),
  ),
  footer: footerOf(totals),
});

/** Sets with their items below them, and the line that adds all up. */
export function itemsRows({ data, totals }: ItemsBySet) {
  const rows = Object.values(data ?? {}).flatMap(({ name, children = [], categoryTotals }): ItemsRow[] => [
    {
      isSet: true,
      name,
      revenue: categoryTotals.totalRevenueCategory,
      amount: categoryTotals.totalAmountCategory,
      discount: categoryTotals.totalDiscountCategory,
      margin: categoryTotals.totalMarginCategory ?? 0,
    },
    ...children.map((item) => ({ margin: 0, ...item, isSet: false })),
  ]);
  return { rows, footer: footerOf(totals) };
}
