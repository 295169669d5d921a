/*
 * Turns a product into the fields of its form and back. `draftOf` fills the form, `errorOf` names
 * what is still wrong, and `recordOf` gives the fields to store without checking them. Rates are
 * fractions in records and percentages in drafts.
 */
import { isValidEAN } from '../../helpers/eanCodes';
import { getDefaultVatRate, getVATRate } from '../../helpers/vatRates';
import type { NewBatch } from '../stocks/changes';
import type { Product, ProductSet, ProductType } from './records';
import { batchesInOrder } from './stock';

/** A product as its form holds it. */
export interface ProductDraft {
  readonly name: string;
  readonly description: string;
  readonly clickAndCollect: boolean;
  readonly clickAndShop: boolean;
  readonly color: string | null;
  /**
   * Cents, as in the record. Null means that nothing was entered, while 0 is a price.
   */
  readonly price: number | null;
  /** Percent. NaN: as the salon's. */
  readonly vatRate: number;
  readonly set: string;
  readonly eanCode: string;
  readonly stockThreshold: number | null;
  readonly type: ProductType;
}

export interface VatOfSalon {
  readonly businessVatRate?: number | null;
  readonly countryCode: string;
}

/** 0.07 × 100 is a little more than 7. */
const percentOf = (rate: number): number => Math.round(rate * 10_000) / 100;

interface Opened {
  readonly product?: Product;
  readonly set?: ProductSet;
  readonly productSetId?: string;
  readonly eanCode?: string;
}

/**
 * For an existing product the colour is its own, even if that is null; the set's colour serves
 * only a new one. The type does fall through, from product to set to 'mixed'.
 */
export const draftOf = (vat: VatOfSalon, { product, set, productSetId = '', eanCode = '' }: Opened): ProductDraft => ({
  name: product?.name ?? '',
  description: product?.description ?? '',
  clickAndCollect: product?.clickAndCollect ?? false,
  clickAndShop: product?.clickAndShop ?? false,
  color: (product ?? set)?.color ?? null,
  price: product?.price ?? null,
  vatRate: percentOf(getVATRate({ vatRate: product?.vatRate, ...vat })),
  set: productSetId,
  eanCode: String(product?.eanCode ?? eanCode),
  stockThreshold: product?.stockThreshold ?? null,
  type: product?.type ?? set?.type ?? 'mixed',
});

/** Nothing, when the product follows the salon and the country alike. */
function storedRate(percent: number, { businessVatRate, countryCode }: VatOfSalon): number | null {
  // NaN equals nothing, so without this line it would reach the rounding below and be returned as
  // the rate.
  if (Number.isNaN(percent)) return null;
  // Both sides are rounded alike, so a typed 7 equals a stored 0.07.
  const isUsual =
    typeof businessVatRate === 'number' &&
    percent === percentOf(businessVatRate) &&
    percent === percentOf(getDefaultVatRate(countryCode));
  // A 0 is stored even where it is usual. Other rates go back to fractions with two decimals of a
  // percent: 5.5 becomes 550, then 0.055.
  return isUsual && percent !== 0 ? null : Math.round(percent * 100) / 10_000;
}

/**
 * The set is where a product is kept, not one of its fields, so it is taken out. A threshold of 0
 * becomes null like an empty one, but a price of 0 stays.
 */
export const recordOf = ({ set: _, ...draft }: ProductDraft, vat: VatOfSalon) => ({
  ...draft,
  description: draft.description || null,
  vatRate: storedRate(draft.vatRate, vat),
  stockThreshold: draft.stockThreshold || null,
  eanCode: draft.eanCode || null,
});

export type ProductError = 'missingName' | 'missingPrice' | 'missingSet' | 'invalidEANCode' | 'usedEANCode';

interface Catalogue {
  readonly setCount: number;
  /** Another product has the code. */
  readonly isCodeTaken: (eanCode: string) => boolean;
}

/** The first thing that keeps the product from being saved. */
export function errorOf(draft: ProductDraft, { setCount, isCodeTaken }: Catalogue): ProductError | undefined {
  if (!draft.name) return 'missingName';
  if (draft.price === null) return 'missingPrice';
  // The only set there is needs no choice.
  if (!draft.set && setCount !== 1) return 'missingSet';
  // Validity comes before the lookup, so a malformed code is reported as invalid even if another
  // product has it. An empty code passes both checks.
  if (draft.eanCode && !isValidEAN(draft.eanCode)) return 'invalidEANCode';
  return draft.eanCode && isCodeTaken(draft.eanCode) ? 'usedEANCode' : undefined;
}

/** The stock that a new product starts with. */
export const firstStock = (stocks: NonNullable<Product['stocks']>): readonly NewBatch[] =>
  batchesInOrder({ stocks }).flatMap(([, { quantity, purchasePrice = null, discount = null }]) =>
    quantity ? [{ isNew: true, quantity, purchasePrice, discount }] : [],
  );
