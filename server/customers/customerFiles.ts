import type { Database } from '../database/database';
import { isRecord } from '../http/exchange';
import { type Salon, textIn } from '../salons';
import { isTurnOver, turn } from './digest';

/** What figures ask of the file of a customer. Times are milliseconds. */
export interface CustomerFile {
  readonly hasName: boolean;
  readonly createdAt: number;
  /** 0 while the file is kept. */
  readonly deletedAt: number;
}

interface Files {
  readonly known: Map<string, CustomerFile>;
  /** Ids of files that have changed since they were read. */
  readonly changed: Set<string>;
  reading: Promise<void>;
}

/** The files of all customers of a salon: read once, then only where they change. */
export function openCustomerFiles(database: Database) {
  const salons = new Map<string, Files>();
  const followed = new Set<string>();

  function follow(name: string): void {
    if (followed.has(name)) return;
    followed.add(name);
    database.watch(name, 'business_customers', (changedPath) => {
      const [, businessId, customerId] = changedPath.split('/');
      if (businessId && customerId) salons.get(`${name}/${businessId}`)?.changed.add(customerId);
      else salons.clear();
    });
  }

  async function readChanged(name: string, businessId: string, { known, changed }: Files): Promise<void> {
    for (const id of changed) {
      if (isTurnOver()) await turn();
      changed.delete(id);
      const file = database.read(name, `business_customers/${businessId}/${id}`);
      if (isRecord(file)) {
        const [createdAt, deletedAt] = [Number(file['createdAt']) || 0, Number(file['deletedAt']) || 0];
        known.set(id, { hasName: textIn(file, 'name') !== '', createdAt, deletedAt });
      } else known.delete(id);
    }
  }

  return async function customerFiles({ id, database: name }: Salon): Promise<ReadonlyMap<string, CustomerFile>> {
    follow(name);
    const files = salons.get(`${name}/${id}`) ?? {
      known: new Map(),
      changed: new Set(database.keys(name, `business_customers/${id}`)),
      reading: Promise.resolve(),
    };
    salons.set(`${name}/${id}`, files);
    const reading = files.reading.then(() => readChanged(name, id, files));
    files.reading = reading.catch(() => undefined);
    await reading;
    return files.known;
  };
}
