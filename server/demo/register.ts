/*
 * Builds the stock and the catalogue of the demo salon's register from its description. Records
 * get new keys, and the main ones are returned beside the finished tree so that other records can
 * point at them. Products take a second path: productRecord also puts each on the shelf list while
 * the tree is being built, so the list is full only once all product sets have been walked. Names
 * of colours and services have to resolve, or the build stops with an error.
 */
import type { Catalogue } from './catalogue';
import type { Dice } from './dice';
import { colorOf, found, keyed, total } from './records';
import type { Cure, Discount, Product, Salon } from './salon';

type Tree = Readonly<Record<string, unknown>>;
type GoodsTag = NonNullable<Salon['goodsTags']>[number];

/** A product as receipts and the history of the stock name it. */
export interface ShelfProduct extends Product {
  readonly id: string;
  readonly batchId: string;
  readonly eanCode: string;
  /** Clients buy it. */
  readonly isSold: boolean;
}

export interface Register {
  readonly loyaltyProgramId: string;
  readonly products: readonly ShelfProduct[];
  readonly discounts: Readonly<Record<string, Discount>>;
  readonly giftVouchers: Readonly<Record<string, Salon['giftVouchers'][number]>>;
  readonly cures: Readonly<
    Record<string, Omit<Cure, 'service' | 'months'> & { readonly services: Readonly<Record<string, true>> }>
  >;
  readonly paymentMethods: readonly string[];
  readonly nodes: Tree;
}

const DAY = 86_400_000;

/** What the register sells beside services, with its stock, and what it grants. */
export function buildRegister(salon: Salon, { businessId, offers }: Catalogue, dice: Dice): Register {
  const joined = Date.parse(salon.joined);
  const newId = () => dice.pushId(joined);
  const loyaltyProgramId = newId();
  const serviceId = (wanted: string) =>
    found(
      offers.find(({ key }) => key === wanted),
      wanted,
    ).serviceId;
  const shelf: ShelfProduct[] = [];

  function productRecord(product: Product, type: string, color: string, sort: number): [string, Tree] {
    const { name, price, purchasePrice, stock, stockThreshold, vatRate, olderBatch, hasPlainStock, isDeleted, online } =
      product;
    const id = newId();
    const batchId = newId();
    const eanCode = storeCode(dice);
    // Clients buy a product only when nothing about it is special: it has stock in a single batch,
    // no plain stock figure, and is neither technical nor deleted.
    const isSold = type !== 'technical' && stock > 0 && !olderBatch && !hasPlainStock && !isDeleted;
    shelf.push({ ...product, id, batchId, eanCode, isSold });
    // The older batch dates from the joining day and the current one from a day later, which tells
    // them apart by age. Without an older batch the current one takes the joining day itself.
    const stocks = {
      ...(olderBatch && { [newId()]: { ...olderBatch, createdAt: joined } }),
      [batchId]: { quantity: stock, purchasePrice, createdAt: joined + (olderBatch ? DAY : 0) },
    };
    // A product with a plain stock figure is stored without batches, and its batchId then appears
    // on the shelf list alone.
    const record = {
      name,
      price,
      type,
      color,
      eanCode,
      ...(vatRate !== undefined && { vatRate }),
      ...(stockThreshold && { stockThreshold }),
      ...(online && { clickAndCollect: true, clickAndShop: online === 'fetchedOrSent' }),
      ...(hasPlainStock ? { stock, createdAt: joined } : { stocks }),
      ...(isDeleted && { deletedAt: joined + 300 * DAY }),
      sort,
    };
    return [id, record];
  }

  // Calls itself for the children, whose sort starts from 1 again under each parent. A tag's own
  // id wins; a new one is drawn only where none is given.
  const tagRecords = (tags: readonly GoodsTag[]): Tree =>
    Object.fromEntries(
      tags.map(({ id = newId(), name, services, children }, index) => [
        id,
        { name, sort: index + 1, goods: services.map(serviceId), ...(children && { children: tagRecords(children) }) },
      ]),
    );

  const products = keyed(salon.productSets, newId, (set, sort) => {
    const color = colorOf(set.color);
    return {
      name: set.name,
      color,
      type: set.type,
      sort,
      children: Object.fromEntries(
        set.products.map((product, index) => productRecord(product, set.type, color, index + 1)),
      ),
    };
  });

  const discounts = keyed(salon.discounts, newId, coloured);
  const paymentMethods = keyed(salon.paymentMethods, newId, coloured);
  const giftVouchers = keyed(salon.giftVouchers, newId, coloured);
  // The service name and the months are taken off the record and come back as a set of service ids
  // and a validity.
  const cures = keyed(salon.cures, newId, ({ service, months, ...cure }, sort) => ({
    ...coloured(cure, sort),
    services: { [serviceId(service)]: true as const },
    expires: true,
    validity: { duration: months, unit: 'months' },
    vatRate: 0,
  }));

  return {
    loyaltyProgramId,
    products: shelf,
    discounts,
    giftVouchers,
    cures,
    paymentMethods: Object.keys(paymentMethods),
    nodes: {
      [`business_products/${businessId}`]: products,
      [`business_loyalty_programs/${businessId}`]: { [loyaltyProgramId]: coloured(salon.loyalty, 1) },
      [`business_discounts/${businessId}`]: discounts,
      [`business_payment_methods/${businessId}`]: paymentMethods,
      [`business_goods_tags/${businessId}`]: tagRecords(salon.goodsTags ?? []),
      [`business_gift_vouchers/${businessId}`]: giftVouchers,
      [`business_cures/${businessId}`]: cures,
    },
  };
}

function coloured<T extends { readonly color: string }>(item: T, sort: number): T & { readonly sort: number } {
  // The colour has to follow the spread, so that the palette's value replaces the name.
  return { ...item, color: colorOf(item.color), sort };
}

/** A barcode of the range that shops give out themselves. */
function storeCode(dice: Dice): string {
  const digits = `20${String(dice.between(0, 9_999_999_999)).padStart(10, '0')}`;
  // Weights 1 and 3 alternate from the left, as in EAN-13. For 200000000017 the sum is 2 + 1 + 21
  // = 24, so the check digit is 6; the outer remainder below turns a 10 into 0.
  const sum = total([...digits].map((digit, index) => Number(digit) * (index % 2 === 0 ? 1 : 3)));
  return `${digits}${(10 - (sum % 10)) % 10}`;
}
