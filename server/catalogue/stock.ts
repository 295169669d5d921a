import { DateTime } from 'luxon';
import { turn } from '../customers/digest';
import type { History } from '../customers/history';
import type { Database, Value } from '../database/database';
import { timeOfPushId } from '../database/pushIds';
import { type Fields, fieldsIn, readSalon } from '../salons';

interface Movement {
  type: string;
  quantity: number;
  /** Cents; "any" for what was taken from all batches. */
  purchasePrice: Value;
  /** What a removal from all batches, or an order, changed in each; "stock" stands for what lies beside them. */
  batches: Fields;
  createdAt: number;
}

interface Batch {
  id: string;
  record: Fields;
  quantity: number;
  createdAt: number;
}

const numberIn = (record: Fields, field: string) => Number(record[field]) || 0;

/** Units that a movement brought into stock; below zero for what it took. */
const unitsOf = ({ type, quantity }: Movement): number => (type === 'sale' ? -quantity : quantity);

function movementsOf(database: Database, name: string, businessId: string, productId: string): Movement[] {
  const stored = fieldsIn(database.read(name, `business_stock_movements/${businessId}/${productId}`));
  return Object.values(stored).map((value) => {
    const record = fieldsIn(value);
    return {
      type: String(record['type']),
      quantity: numberIn(record, 'quantity'),
      purchasePrice: record['purchasePrice'] ?? null,
      batches: fieldsIn(record['batches']),
      createdAt: numberIn(record, 'createdAt'),
    };
  });
}

/** Units by batch, as the receipt of a movement names them. */
type Units = Readonly<Record<string, number>>;

/** What a product had in stock at the end of a day, before the given movements. */
function stockBefore(
  product: Fields,
  movements: readonly Movement[],
  unitsSold: (createdAt: number) => Units,
  day: number,
): Fields {
  const batches: Batch[] = Object.entries(fieldsIn(product['stocks']))
    .map(([id, value]) => {
      const record = fieldsIn(value);
      return { id, record, quantity: numberIn(record, 'quantity'), createdAt: numberIn(record, 'createdAt') };
    })
    .sort((one, other) => one.createdAt - other.createdAt || (one.id < other.id ? -1 : 1));
  let loose = numberIn(product, 'stock');
  const add = (batch: Batch | undefined, units: number) => {
    if (batch) batch.quantity += units;
    else loose += units;
  };
  /** The oldest batches gave first, so those before the first that still holds something had been emptied. */
  const lastGiving = (createdAt: number) => {
    const there = batches.filter((batch) => batch.createdAt <= createdAt);
    return there.find(({ quantity }) => quantity > 0) ?? there.at(-1) ?? batches[0];
  };

  for (const movement of [...movements].sort((one, other) => other.createdAt - one.createdAt)) {
    const { type, purchasePrice, createdAt } = movement;
    const shares = Object.entries(movement.batches);
    let missing = -unitsOf(movement);
    if (shares.length > 0) {
      for (const [id, difference] of shares) {
        add(
          batches.find((batch) => batch.id === id),
          -Number(difference) || 0,
        );
      }
    } else if (type === 'sale' || type === 'saleCancellation') {
      for (const [id, quantity] of Object.entries(unitsSold(createdAt))) {
        const batch = batches.find((each) => each.id === id);
        if (!batch) continue;
        const units = Math.sign(missing) * Math.min(Math.abs(quantity), Math.abs(missing));
        add(batch, units);
        missing -= units;
      }
      // Orders used not to say which batches gave.
      if (missing !== 0) add(type === 'sale' ? lastGiving(createdAt) : batches[0], missing);
    } else if (purchasePrice === 'any') {
      add(lastGiving(createdAt), missing);
    } else {
      const ofPrice = batches.find(({ record }) => (record['purchasePrice'] ?? null) === purchasePrice);
      add(ofPrice ?? batches[0], missing);
    }
  }

  // A stock without batches went into the first one that was made: there it is again, without a price.
  for (const { quantity } of batches.filter((batch) => batch.createdAt > day)) loose += quantity;
  const known = batches.filter((batch) => batch.createdAt <= day);
  return {
    stock: loose === 0 ? null : loose,
    stocks:
      known.length === 0
        ? null
        : Object.fromEntries(known.map(({ id, record, quantity }) => [id, { ...record, quantity }])),
  };
}

const withoutNulls = (record: Fields): Fields =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== null));

/** What was sold and given back after a moment, by product and time. */
async function soldUnitsSince(history: History, businessId: string, since: number) {
  const sold = new Map<string, Record<string, number>>();
  for (const { createdAt, lines } of await history.sales(businessId)) {
    if (createdAt <= since) continue;
    for (const { kind, id, batches } of lines) {
      if (kind !== 'productId') continue;
      const units = sold.get(`${id} ${createdAt}`) ?? {};
      for (const [batchId, count] of Object.entries(batches)) units[batchId] = (units[batchId] ?? 0) + count;
      sold.set(`${id} ${createdAt}`, units);
    }
  }
  return (productId: string, createdAt: number): Units => sold.get(`${productId} ${createdAt}`) ?? {};
}

/** The catalogue with the stock of the end of a day ("20260329"): today's, with every later movement undone. */
export async function catalogueAt(
  { database, history }: { database: Database; history: History },
  businessId: string,
  date: string,
): Promise<Fields> {
  const { database: name, timeZone } = readSalon(database, businessId);
  const day = DateTime.fromFormat(date, 'yyyyMMdd', { zone: timeZone }).endOf('day').toMillis();
  const unitsSold = await soldUnitsSince(history, businessId, day);
  const wasMadeLater = (id: string) => (timeOfPushId(id) ?? 0) > day;
  const asItWas = (record: Fields) => (numberIn(record, 'deletedAt') > day ? { ...record, deletedAt: null } : record);

  const sets: Record<string, Value> = {};
  for (const [setId, value] of Object.entries(fieldsIn(database.read(name, `business_products/${businessId}`)))) {
    const set = fieldsIn(value);
    const products: Record<string, Value> = {};
    for (const [id, stored] of Object.entries(fieldsIn(set['children']))) {
      const product = fieldsIn(stored);
      const later = movementsOf(database, name, businessId, id).filter(({ createdAt }) => createdAt > day);
      if (wasMadeLater(id) || later.some(({ type }) => type === 'creation')) continue;
      const stock = stockBefore(product, later, (createdAt) => unitsSold(id, createdAt), day);
      products[id] = withoutNulls({ ...asItWas(product), ...stock });
    }
    if (!wasMadeLater(setId) || Object.keys(products).length > 0) {
      sets[setId] = withoutNulls({ ...asItWas(set), children: products });
    }
    await turn();
  }
  return sets;
}

const productsBetweenTurns = 50;

/** Units that came into stock and left it in a period, by product. */
export async function movedUnits(database: Database, businessId: string, from: number, to: number) {
  const { database: name } = readSalon(database, businessId);
  const moved: Record<string, { addedQuantity: number; subtractedQuantity: number }> = {};
  for (const [place, productId] of database.keys(name, `business_stock_movements/${businessId}`).entries()) {
    const units = movementsOf(database, name, businessId, productId)
      .filter(({ createdAt }) => createdAt >= from && createdAt <= to)
      .map(unitsOf);
    const sum = (sign: number) => units.reduce((total, each) => total + Math.max(0, sign * each), 0);
    if (units.length > 0) moved[productId] = { addedQuantity: sum(1), subtractedQuantity: sum(-1) };
    if (place % productsBetweenTurns === 0) await turn();
  }
  return moved;
}
