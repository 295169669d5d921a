import type { Catalogue } from './catalogue';
import type { Dice } from './dice';
import { colorOf, found, keyed, total } from './records';
import type { Salon } from './salon';

type Tree = Readonly<Record<string, unknown>>;

/** What the register sells beside services, with its stock, and what it grants. Nodes by path. */
export function registerNodes(
  salon: Salon,
  { businessId, offers }: Catalogue,
  dice: Dice,
): { loyaltyProgramId: string; nodes: Tree } {
  const joined = Date.parse(salon.joined);
  const newId = () => dice.pushId(joined);
  const loyaltyProgramId = newId();
  const movements: Record<string, Tree> = {};

  const products = keyed(salon.productSets, newId, ({ name, color, type, products }, sort) => ({
    name,
    color: colorOf(color),
    type,
    sort,
    children: Object.fromEntries(
      products.map((product, index) => {
        const id = newId();
        const batch = { quantity: product.stock, purchasePrice: product.purchasePrice, createdAt: joined };
        movements[id] = { [newId()]: { type: 'creation', ...batch } };
        const record = {
          name: product.name,
          price: product.price,
          type,
          color: colorOf(color),
          eanCode: storeCode(dice),
          ...(product.stockThreshold && { stockThreshold: product.stockThreshold }),
          stocks: { [newId()]: batch },
          sort: index + 1,
        };
        return [id, record];
      }),
    ),
  }));

  return {
    loyaltyProgramId,
    nodes: {
      [`business_products/${businessId}`]: products,
      [`business_stock_movements/${businessId}`]: movements,
      [`business_loyalty_programs/${businessId}`]: { [loyaltyProgramId]: coloured(salon.loyalty, 1) },
      [`business_discounts/${businessId}`]: keyed(salon.discounts, newId, coloured),
      [`business_gift_vouchers/${businessId}`]: keyed(salon.giftVouchers, newId, coloured),
      [`business_cures/${businessId}`]: keyed(salon.cures, newId, ({ service, months, ...cure }, sort) => ({
        ...coloured(cure, sort),
        services: {
          [found(
            offers.find(({ key }) => key === service),
            service,
          ).serviceId]: true,
        },
        expires: true,
        validity: { duration: months, unit: 'months' },
        vatRate: 0,
      })),
    },
  };
}

function coloured(item: Tree, sort: number): Tree {
  return { ...item, color: colorOf(String(item.color)), sort };
}

/** A barcode of the range that shops give out themselves. */
function storeCode(dice: Dice): string {
  const digits = `20${String(dice.between(0, 9_999_999_999)).padStart(10, '0')}`;
  const sum = total([...digits].map((digit, index) => Number(digit) * (index % 2 === 0 ? 1 : 3)));
  return `${digits}${(10 - (sum % 10)) % 10}`;
}
