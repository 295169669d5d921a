import { isTurnOver, turn } from '../customers/digest';
import type { Database, Value } from '../database/database';
import type { Salon } from '../salons';

/** A working period of the register, with what was made of it. */
export interface KeptPeriod<Made> {
  readonly id: string;
  readonly createdAt: number;
  readonly made: Made;
}

/** Takes the receipts of a period one after the other. */
interface Maker<Made> {
  /** Asked for after the last one. */
  readonly made: Made;
  add(receipt: Value, receiptId: string): void;
}

/**
 * Keeps what is made of each working period that somebody asked about. A large salon has years of receipts: each period
 * is read once, and again only after something in it was written.
 */
export function keepPeriods<Made>(database: Database, newMaker: (createdAt: number, id: string) => Maker<Made>) {
  const known = new Map<string, Promise<Made>>();
  const followed = new Set<string>();

  function follow(name: string): void {
    if (followed.has(name)) return;
    followed.add(name);
    database.watch(name, 'pos_periods', (changedPath) => {
      const [, businessId, periodId] = changedPath.split('/');
      if (businessId && periodId) known.delete(`${name}/${businessId}/${periodId}`);
      else known.clear();
    });
  }

  async function read(name: string, path: string, maker: Maker<Made>): Promise<Made> {
    for (const receiptId of database.keys(name, `${path}/receipts`)) {
      if (isTurnOver()) await turn();
      maker.add(database.read(name, `${path}/receipts/${receiptId}`), receiptId);
    }
    return maker.made;
  }

  /** The periods that were opened at the times that are wanted, the oldest first. */
  return async function opened(
    { id: businessId, database: name }: Salon,
    isWanted: (createdAt: number) => boolean,
    { onlyClosed = false } = {},
  ): Promise<KeptPeriod<Made>[]> {
    follow(name);
    const found: KeptPeriod<Made>[] = [];
    for (const id of database.keys(name, `pos_periods/${businessId}`)) {
      const path = `pos_periods/${businessId}/${id}`;
      const createdAt = Number(database.read(name, `${path}/createdAt`));
      if (!isWanted(createdAt)) continue;
      if (onlyClosed && !database.read(name, `${path}/closedAt`)) continue;
      const key = `${name}/${businessId}/${id}`;
      const making = known.get(key) ?? read(name, path, newMaker(createdAt, id));
      // Kept while it is being read: who writes meanwhile has it forgotten, and others can join.
      known.set(key, making);
      try {
        found.push({ id, createdAt, made: await making });
      } catch (error) {
        known.delete(key);
        throw error;
      }
    }
    return found.sort((one, other) => one.createdAt - other.createdAt);
  };
}
