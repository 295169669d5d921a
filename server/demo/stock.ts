import type { Dice } from './dice';
import type { ShelfProduct } from './register';

type Tree = Record<string, unknown>;

/** Units of a product that a receipt took from the shelf, or put back. */
export interface ShelfMove {
  readonly productId: string;
  readonly type: 'sale' | 'saleCancellation';
  readonly quantity: number;
  readonly createdAt: number;
}

const DELIVERY = 12;
const DAY = 86_400_000;

/** The history behind today's stock: a first delivery, what was sold since, and a new delivery for each dozen sold. */
export function stockMovements(
  products: readonly ShelfProduct[],
  moves: ReadonlyMap<string, readonly ShelfMove[]>,
  joined: number,
  dice: Dice,
): Tree {
  return Object.fromEntries(
    products.map(({ id, stock, purchasePrice, olderBatch, hasPlainStock }) => {
      const history: Tree = {};
      const add = (createdAt: number, movement: Tree) => {
        history[dice.pushId(createdAt)] = { ...movement, createdAt };
      };
      let sold = 0;
      let delivered = 0;
      for (const { type, quantity, createdAt } of moves.get(id) ?? []) {
        add(createdAt, { type, quantity });
        sold += type === 'sale' ? quantity : -quantity;
        if (sold - delivered < DELIVERY) continue;
        delivered += DELIVERY;
        add(createdAt + 1, { type: 'update', quantity: DELIVERY, purchasePrice });
      }
      const first = { type: 'creation', quantity: stock + sold - delivered, purchasePrice };
      if (olderBatch) add(joined, { type: 'creation', ...olderBatch });
      if (!hasPlainStock && first.quantity > 0) add(joined + (olderBatch ? DAY : 0), first);
      return [id, history];
    }),
  );
}
