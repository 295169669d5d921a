import type { OrderedMap } from 'immutable';

type Keyed<Entry> = Readonly<Record<string, Entry>>;

/** Used in the salon, sold to customers, or both. */
export type ProductType = 'technical' | 'resale' | 'mixed';

/** Units that were bought together at one price. */
export interface StockBatch {
  readonly quantity?: number | null;
  /** Cents, before the discount; absent when it isn't known. */
  readonly purchasePrice?: number | null;
  readonly discount?: number | null;
  readonly createdAt?: number | null;
}

interface Entry {
  readonly name?: string;
  readonly description?: string | null;
  readonly color?: string | null;
  readonly type?: ProductType | null;
  readonly sort?: number | null;
  readonly deletedAt?: number | null;
}

export interface Product extends Entry {
  /** Cents, VAT included. */
  readonly price?: number | null;
  /** Absent: the rate of the salon. */
  readonly vatRate?: number | null;
  readonly eanCode?: string | null;
  readonly stockThreshold?: number | null;
  readonly clickAndCollect?: boolean | null;
  readonly clickAndShop?: boolean | null;
  readonly stocks?: Keyed<StockBatch> | null;
  /** Of older products: the whole stock as one number, until batches take its place. */
  readonly stock?: number | null;
  readonly createdAt?: number | null;
}

export interface ProductSet extends Entry {
  readonly children?: Keyed<Product>;
}

export type ProductSets = Keyed<ProductSet>;

export interface ProductTreeSet extends Omit<ProductSet, 'children'> {
  readonly children: OrderedMap<string, Product>;
}

export type ProductsTree = OrderedMap<string, ProductTreeSet>;
